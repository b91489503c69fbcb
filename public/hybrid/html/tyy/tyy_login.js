// The carrier's one-click sign-in for a page that embeds it. The operator puts the carrier's script beside it, as js/sdk.js.

const { appId, appSecret, logo, parentOrigin } = document.body.dataset

window.carrierSdk?.init({
  appId,
  appSecret,
  pageType: '3',
  style: {
    title: '欢迎登陆zor',
    logo,
    agreements: [{ name: '《zor服务议》' }, { name: '《隐私协议》' }],
    showBack: true,
    button: '本机号码一键登录',
    showOtherWays: true,
  },
  success: res => window.parent.postMessage({ type: 'loginTyy', data: { res } }, parentOrigin || location.origin),
  error: record => console.warn('carrier sign-in', record?.message),
})
