/** A counter of the personal page: beyond ten thousand it shows whole ten-thousands. */
export const counterText = (count?: string | number) => (Number(count) > 10_000 ? `${Math.floor(Number(count) / 10_000)}w` : String(count || 0))
