import sharp from 'sharp'
import type { Manifest } from './manifest.ts'

/** The icon in the middle of a square of its own colour, of which it takes `share`. */
export async function iconPicture({ icon, iconColour }: Manifest, size: number, share = 1) {
  const margin = Math.round(size * (1 - share) / 2)
  // The App Store refuses an icon with transparency.
  return sharp(icon).resize(size - 2 * margin).flatten({ background: iconColour })
    .extend({ top: margin, right: margin, bottom: margin, left: margin, background: iconColour }).png().toBuffer()
}

/** The entry page's own picture, so that nothing jumps when the page takes over. */
export const launchPicture = (manifest: Manifest) => sharp(manifest.launchPicture).resize(1125).png().toBuffer()
