import DOMPurify from 'dompurify'

/**
 * What may be shown of markup from outside. Inline styles stay, since editors keep all their formatting there. Style
 * sheets, classes and ids would reach the app around the text, and a form could pass for one of the app's own.
 */
export function safeMarkup(html: string) {
  const content = DOMPurify.sanitize(html, {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ['style', 'form', 'textarea', 'select', 'button', 'dialog', 'map', 'area'],
    FORBID_ATTR: ['class', 'id', 'name', 'autoplay'],
    RETURN_DOM_FRAGMENT: true,
  }) ?? document.createDocumentFragment()
  // Of all fields only a check box leaves something behind: its sign.
  for (const input of content.querySelectorAll('input')) input.replaceWith(input.type !== 'checkbox' ? '' : input.checked ? '☑' : '☐')
  for (const table of content.querySelectorAll('table')) {
    const scroller = document.createElement('div')
    scroller.className = 'table-scroller'
    scroller.tabIndex = 0 // so that the arrow keys can move it
    table.replaceWith(scroller)
    scroller.append(table)
  }
  for (const picture of content.querySelectorAll('img:not([alt])')) picture.setAttribute('alt', '图片')
  return content
}
