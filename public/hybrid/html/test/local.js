// Wires the test page once the bridge is ready: a button's `data-call` names the `appBridge`
// function that a click runs with its `data-url`.
document.addEventListener('AppBridgeReady', () => {
  const { appBridge } = window
  for (const button of document.querySelectorAll('[data-call]')) {
    const { call, url } = button.dataset
    button.addEventListener('click', () => appBridge[call]({ url }))
  }
  document.getElementById('message').addEventListener('click', () => appBridge.postMessage({ data: { action: 'message888888' } }))
})

window.handleMessage = value => {
  window.alert(`传来的参数${JSON.stringify(value)}`)
  console.info('接收参数：', value)
}
