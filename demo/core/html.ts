import { Answer } from './replies.ts'

const signs: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', '\'': '&#39;' }

/** Text as it may stand in a page or a drawing. */
export const plain = (text: unknown) => String(text ?? '').replace(/[&<>"']/g, sign => signs[sign])

const style = `
  :root { font: 16px/1.75 system-ui, "PingFang SC", "Microsoft YaHei", sans-serif; color: #333; background: #f8f8f8 }
  body { max-width: 720px; margin: 0 auto; padding: 24px 20px 64px }
  h1 { font-size: 24px; line-height: 1.4; margin: 8px 0 4px }
  h2 { font-size: 17px; margin: 32px 0 8px }
  p { margin: 8px 0 }
  small, .quiet { color: #666 }
  a { color: #3772ec }
`

/** A plain page of the server's own, readable on a phone. */
export const page = (title: string, body: string, moreStyle = '') => new Answer(`<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${plain(title)}</title>
<link rel="icon" href="/public/app/images/logo.svg">
<style>${style}${moreStyle}</style>
</head>
<body>
<h1>${plain(title)}</h1>
${body}
</body>
</html>
`, { headers: { 'content-type': 'text/html; charset=utf-8' } })
