import type { Component } from 'vue'

// The list of all pages' files weighs a tenth of the start: it loads with the first page that the start doesn't bring itself.
const files = import.meta.glob<{ default: Component }>(['./pages/**/*.vue', '!./pages/**/parts/**'])

export const importPage = (route: string) => files[`./pages/${route.replace(/^pages\//, '')}.vue`]()
