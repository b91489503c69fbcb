/// <reference types="vite/client" />
import type NavBar from '@/components/nav-bar/nav-bar.vue'

declare global {
  const __APP_VERSION__: string
}

declare module 'vue' {
  export interface GlobalComponents {
    NavBar: typeof NavBar
  }
}
