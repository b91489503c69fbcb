// How a plain page talks to the app that shows it. Use `appBridge` once the document has fired "AppBridgeReady".
// Whoever frames the page hears these messages: never put a sign-in into one.

{
  const postMessage = message => window.parent.postMessage(message, '*')
  const ask = type => ({ url } = {}) => postMessage({ data: { type, url } })

  window.appBridge = {
    postMessage,
    navigateTo: ask('navigateTo'),
    redirectTo: ask('redirectTo'),
    reLaunch: ask('reLaunch'),
    switchTab: ask('switchTab'),
    navigateBack: ask('navigateBack'),
  }

  // What the app hands over goes to the page's own `handleMessage`.
  window.addEventListener('message', ({ source, data }) => {
    if (source === window.parent && source !== window && data?.data) window.handleMessage?.(data.data)
  })

  document.addEventListener('DOMContentLoaded', () => document.dispatchEvent(new Event('AppBridgeReady')))
}
