import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

// Imports point one way: a folder may use the ones after it, never the ones before.
const layers = ['pages', 'components', 'utils', 'api', 'config', 'store', 'shell']

const oneWay = layers.slice(1).map((layer, at) => ({
  files: [`src/${layer}/**`],
  rules: {
    'no-restricted-imports': ['error', {
      patterns: [{
        group: [...layers.slice(0, at + 1).map(above => `@/${above}/**`), '@/app', '@/main', '@/routes'],
        message: `${layer}/ stands below this folder: ${layers.join(' → ')}.`,
      }],
    }],
  },
}))

export default ts.config(
  { ignores: ['dist', 'node_modules', 'test-results', 'playwright-report'] },
  ...ts.configs.recommended,
  ...vue.configs['flat/essential'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
  },
  {
    rules: {
      'no-undef': 'off',
      'no-console': ['error', { allow: ['info', 'table', 'warn', 'error'] }],
      eqeqeq: ['error', 'always', { null: 'ignore' }],
      'vue/multi-word-component-names': 'off',
      'vue/no-v-html': 'error',
      'vue/require-default-prop': 'off',
      'vue/no-restricted-syntax': ['error', {
        selector: 'VElement[name="teleport"]',
        message: 'Popups stay inside their page\'s frame.',
      }],
    },
  },
  ...oneWay,
)
