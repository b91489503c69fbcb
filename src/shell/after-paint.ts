/** Runs a step once what has just been drawn is on the screen. */
export const afterPaint = (step: () => unknown) => requestAnimationFrame(() => requestAnimationFrame(() => setTimeout(step)))
