import { readFileSync, writeFileSync } from 'node:fs'

/**
 * Replaces what each pattern matches in a generated file; whatever else a native developer has written there stays.
 * A pattern also matches its own result, so a second run changes nothing. One that matches nothing is an error.
 */
export function edit(file: string, ...changes: [pattern: RegExp, replacement: string][]) {
  let text = readFileSync(file, 'utf8')
  for (const [pattern, replacement] of changes) {
    if (text.search(pattern) < 0) throw new Error(`${file} has no place for ${pattern}: delete its project and run again`)
    text = text.replace(pattern, replacement)
  }
  writeFileSync(file, text)
}
