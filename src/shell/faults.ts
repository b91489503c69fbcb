/** A mistake in our own code that was caught so that the app goes on. It still counts as uncaught, for the console and the tests. */
export const reportFault = (error: unknown) => (globalThis.reportError ?? console.error)(error)

// Vue names the step that failed in words, and in a production build by the number at the end of a link.
const drawingSteps = /^(setup function|render function|component update)$|#runtime-(0|1|15)$/

/** Whether an error that Vue has caught left a component undrawn; one in a handler or a watcher leaves the screen whole. */
export const brokeDrawing = (step: string) => drawingSteps.test(step)
