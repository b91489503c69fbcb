/** The demo's videos, eight seconds each. areas/videos.ts serves them. */
export const clips = { upright: '/clips/sunrise.webm', wide: '/clips/extinguisher.webm' }
