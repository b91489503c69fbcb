import { findMotifs } from '../demo/core/drawing/motifs.ts'

// npm run motifs -- lantern dog: the names of the demo's illustrations that hold each word.
for (const word of process.argv.slice(2)) console.info(`${word}: ${findMotifs(word).join(' ') || '(none)'}`)
