/** What somebody is to a house or an estate: `rel_type`, which comes as a number or as text. */
export const relations = { owner: 1, tenant: 2, family: 3, visitor: 4 } as const

const relationTexts: Record<number, string | undefined> = { 1: '业主', 2: '租户', 3: '家属', 4: '游客' }

/** An unknown code has no text. */
export const relationText = (code?: string | number) => relationTexts[Number(code)] ?? ''
