/** Runs a script that isn't part of the build. Resolves when it has run, and also when it can't be had. */
export const loadScript = (src: string) => new Promise<void>(resolve => {
  const script = document.createElement('script')
  script.src = src
  script.onload = script.onerror = () => {
    script.remove()
    resolve()
  }
  document.head.append(script)
})
