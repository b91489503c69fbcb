/**
 * The script that plays the carrier's SDK: it shows the question, and answers as the stand-ins of the app around it say.
 * The words of `style` are our own pages'.
 */
export const carrierSdk = `window.carrierSdk = {
  init({ style, success, error }) {
    const { phoneHolder = '13800000001', carrierAnswer } = window.top.standins ?? {}
    const links = style.agreements.map(({ name, url }) => (url ? '<a style="color:#2563e6" target="_blank" href="' + url + '">' + name + '</a>' : name))
    const sheet = document.body.appendChild(document.createElement('div'))
    sheet.style.cssText = 'position:fixed;inset:0;z-index:1000;padding:12vh 30px;background:#fff;color:#333;font:14px sans-serif;text-align:center'
    sheet.innerHTML = '<p>' + style.title + '</p><img width="80" style="display:inline" alt="" src="' + style.logo + '">'
      + '<h2 style="margin:28px 0 6px;font-size:26px"></h2><p style="color:#727272">认证服务由运营商提供（演示）</p>'
      + '<button style="width:100%;height:44px;margin:40px 0 20px;border:0;border-radius:22px;background:#2563e6;color:#fff;font-size:16px">'
      + style.button + '</button><p style="color:#666">登录即同意' + links.join('和') + '</p>'
    sheet.querySelector('h2').textContent = phoneHolder.slice(0, 3) + '****' + phoneHolder.slice(-4)
    sheet.querySelector('button').onclick = () => {
      sheet.remove()
      if (carrierAnswer === 'refuse') error({ message: '运营商未能确认本机号码' })
      else success({ token: 'demo:' + phoneHolder, userInformation: 'demo-information', userId: phoneHolder })
    }
  },
}`
