/// <reference types="vite/client" />
import type NavBar from '@/components/nav-bar/nav-bar.vue'

declare global {
  const __APP_VERSION__: string
  /** True in the build that `npm start` makes: only there are the stand-ins and the shortcuts of tests. */
  const __DEMO__: boolean
}

declare module 'vue' {
  export interface GlobalComponents {
    NavBar: typeof NavBar
  }
}
