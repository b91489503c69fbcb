// The operator's rule texts. One endpoint serves those of every area, by `ruleType`.

export interface Rule {
  ruleContent?: string
  ruleImage?: string
}

export const rules = new Map<string, Rule>()

/** A text is the rule's markup. */
export const rule = (type: string, content: string | Rule) => void rules.set(type, typeof content === 'string' ? { ruleContent: content } : content)

/** Markup as the operator's editor writes it: headings, each with its numbered sentences. */
export const ruleText = (sections: Record<string, string[]>) => Object.entries(sections)
  .map(([heading, lines]) => `<h3>${heading}</h3><ol>${lines.map(line => `<li>${line}</li>`).join('')}</ol>`)
  .join('')
