/** Bold words around `x`, for a picture that an area draws with its own `svg`. */
export const words = (x: number, y: number, text: string, size = 26, fill = '#8a3b12') =>
  `<text x="${x}" y="${y}" font-size="${size}" font-weight="900" text-anchor="middle" fill="${fill}">${text}</text>`
