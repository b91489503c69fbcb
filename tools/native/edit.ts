import { existsSync, readFileSync, writeFileSync } from 'node:fs'

/**
 * Replaces what each pattern matches in a generated file; whatever else a native developer has written there stays.
 * A pattern also matches its own result, so a second run changes nothing. One that matches nothing is an error.
 */
export function edit(file: string, ...changes: [pattern: RegExp, replacement: string][]) {
  let text = existsSync(file) ? readFileSync(file, 'utf8') : ''
  for (const [pattern, replacement] of changes) {
    if (text.search(pattern) < 0) {
      const project = `${file.split('/')[0]}/`
      throw new Error(`${project} was made by an older version, or ${file} was changed by hand: it has no place for ${pattern}. Delete ${project} and run again.`)
    }
    text = text.replace(pattern, replacement)
  }
  writeFileSync(file, text)
}
