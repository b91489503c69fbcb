import { dirname, relative, resolve, sep } from 'node:path'

const src = resolve(import.meta.dirname, '../src')

/** The folder of src/pages/ that holds a file; nothing for a file outside of it. */
function areaOf(file) {
  const [top, area] = relative(src, file).split(sep)
  return top === 'pages' ? area : undefined
}

function fileOf(source, importer) {
  if (source.startsWith('@/')) return resolve(src, source.slice(2))
  return source.startsWith('.') ? resolve(dirname(importer), source) : undefined
}

/** A lint rule: what lies in an area's folder is that area's own. */
export const ownArea = {
  meta: {
    type: 'problem',
    messages: { foreign: 'This belongs to the area {{area}}. What two areas need moves to components/ or utils/.' },
  },
  create(context) {
    function check({ source }) {
      const file = typeof source?.value === 'string' && fileOf(source.value, context.filename)
      const area = file && areaOf(file)
      if (area && area !== areaOf(context.filename)) context.report({ node: source, messageId: 'foreign', data: { area } })
    }
    return { ImportDeclaration: check, ImportExpression: check, ExportNamedDeclaration: check, ExportAllDeclaration: check }
  },
}
