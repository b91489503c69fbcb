/** Ids and codes come as numbers in some records, and as text in others and in queries. */
export const sameId = (one: unknown, other: unknown) => String(one) === String(other)
