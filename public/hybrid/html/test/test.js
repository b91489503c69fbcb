// Posts a fixed sample message to the app when `testdiv` is clicked.
document.addEventListener('AppBridgeReady', () => {
  document.getElementById('testdiv').addEventListener('click', () => {
    window.appBridge.postMessage({ data: { action: '这是我传递的数据1', account: '123456789' } })
  })
})
