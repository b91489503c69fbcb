/*
 * Sets the lint rules for the app in `src`, the demo, the tests and the tools. The constants build
 * pieces of configuration that the export puts in order. Where two entries set the same rule for a
 * file, the later one replaces the earlier, options included, so the order of the entries matters.
 */
import stylistic from '@stylistic/eslint-plugin'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'
import { ownArea } from './tools/own-area.js'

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

/**
 * Matches a path that begins with a dot and doesn't end in `.ts`: './points' is refused,
 * './points.ts' passes, and a package name is not touched.
 */
const wholeFileNames = { regex: '^\\..*(?<!\\.ts)$', message: 'The demo names a file with its ending.' }

// One layout for all hands: `npm run format` applies it.
const layout = [
  stylistic.configs.customize({ braceStyle: '1tbs', jsx: false }),
  {
    rules: {
      '@stylistic/arrow-parens': ['error', 'as-needed'],
      '@stylistic/list-style': 'off', // a record of the server has thirty fields: several share a line
      '@stylistic/quote-props': ['error', 'as-needed'],
      '@stylistic/quotes': ['error', 'single', { avoidEscape: true, allowTemplateLiterals: 'avoidEscape' }],
      '@stylistic/operator-linebreak': ['error', 'before', { overrides: { '=': 'after' } }],
      'vue/block-order': ['error', { order: ['script', 'template', 'style'] }],
      'vue/html-indent': 'error',
      'vue/html-quotes': 'error',
      'vue/html-closing-bracket-spacing': 'error',
      'vue/mustache-interpolation-spacing': 'error',
      'vue/padding-line-between-blocks': 'error',
      'vue/max-len': ['error', { code: 150, template: 170, ignoreRegExpLiterals: true, ignoreTemplateLiterals: true }],
    },
  },
]

/**
 * The entry with `ignores` alone shuts those folders out of linting altogether; the `ignores`
 * beside `files` exempts the popup from that entry only, the naming rule included. That rule looks
 * for a capital followed somewhere by a small letter, so `HOUR` passes, as do results of `define…`
 * calls and functional components. The import bans for `src` and `demo` cover different files and
 * so don't replace each other. The last entry must follow `layout`, which sets the line length it
 * lifts.
 */
export default ts.config(
  { ignores: ['android', 'ios', 'dist', 'node_modules', 'test-results', 'playwright-report'] },
  ...ts.configs.recommended,
  ...vue.configs['flat/essential'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
  },
  {
    rules: {
      'no-undef': 'off',
      '@typescript-eslint/no-empty-object-type': ['error', { allowWithName: 'KnownRoutes' }], // the table of pages fills it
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
  {
    files: ['src/**'],
    ignores: ['src/components/popups/popup.vue'],
    rules: {
      'no-restricted-syntax': ['error', {
        selector: 'ImportDeclaration[source.value="vant/es/popup"]',
        message: 'components/popups/popup.vue is the kit\'s popup, with the focus and the keys.',
      }, {
        selector: ':matches(FunctionDeclaration, VariableDeclarator:not([init.callee.name=/^define/]))[id.name=/^[A-Z].*[a-z]/]'
          + ':not([id.typeAnnotation.typeAnnotation.typeName.name="FunctionalComponent"])',
        message: 'Only components, constants and types begin with a capital letter.',
      }],
    },
  },
  ...oneWay,
  { files: ['src/*/**'], plugins: { project: { rules: { 'own-area': ownArea } } }, rules: { 'project/own-area': 'error' } },
  { files: ['demo/**'], rules: { 'no-restricted-imports': ['error', { patterns: [wholeFileNames] }] } },
  ...layout,
  { files: ['tests/**', 'tools/**'], rules: { 'vue/max-len': 'off' } }, // a row of a table of cases stays one line
)
