import { defineConfig } from 'vitest/config'

// Apart from the unit tests: these build the app and write android/ and ios/.
export default defineConfig({ test: { include: ['tests/native/*.test.ts'], hookTimeout: 300_000, testTimeout: 300_000 } })
