const relationTexts: Record<number, string | undefined> = { 1: '业主', 2: '租户', 3: '家属', 4: '游客' }

/** What somebody is to a house. The code comes as a number or as text; an unknown one has no text. */
export const relationText = (code?: string | number) => relationTexts[Number(code)] ?? ''
