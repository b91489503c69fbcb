import { defineConfig, mergeConfig } from 'vitest/config'
import vite from './vite.config.ts'

export default defineConfig(env =>
  mergeConfig(vite({ ...env, mode: 'demo' }), {
    test: {
      include: ['tests/unit/**/*.test.ts'],
      environment: 'happy-dom',
      testTimeout: 30_000, // machines are busy at times
      hookTimeout: 30_000,
      server: { deps: { inline: ['vant'] } }, // its controls import styles
    },
  }),
)
