/*
 * Signs staff in by account and password, and draws the login and launch pictures. A successful
 * login is answered by `staffReply`; the two later endpoints expect a known member of staff and
 * build their answers from that member's id, so a test can tell whose they are.
 */
import { drawings, logoIn, okWechat, passwordFits, refuseMsg, staffMembers, staffReply, type Drawing, type Handlers } from '../core/index.ts'

/**
 * One drawing registered under two file names, so the login and launch logos stay alike.
 */
const logo: Drawing = { size: [64, 64], svg: logoIn('#ff7e00') }

drawings('/images/manager', 'orange', {
  'login_bg.png': {
    size: [750, 1624],
    svg: `<linearGradient id="dawn" x2="0" y2="1"><stop stop-color="#ffe9d2"/><stop offset=".5" stop-color="#fffaf5"/></linearGradient>
      <rect width="750" height="1624" fill="url(#dawn)"/><circle cx="690" cy="90" r="190" fill="#ff7e00" opacity=".07"/>
      <path d="M0 1624v-210h90v-70h110v130h60v-210h120v160h70v-90h110v140h60v-190h130v340z" fill="#ffe3c7"/>
      <path d="M0 1624v-90q190-70 380-10t370-30v130z" fill="#ffcf9f"/>`,
  },
  'login_logo.png': logo,
  'launch_logo.png': logo,
})

export default {
  'POST /web-common/common/staff/login'({ world, text }) {
    const member = staffMembers(world).find(one => one.system_user_code === text('system_user_code'))
    // An unknown account and a wrong password get the same message; the password is looked at only
    // once a member is found.
    return member && passwordFits(world, member, text('password')) ? staffReply(world, member) : refuseMsg('账号或密码错误')
  },

  'POST /web-wechat/loginStaffRecord/addRecord': ({ staff }) => okWechat(staff.system_user_id),

  'GET /web-wechat/wecom/getJsapiTicket': ({ staff }) =>
    okWechat({ jsapiTicket: `demo-ticket-${staff.system_user_id}`, agentJsapiTicket: `demo-agent-ticket-${staff.system_user_id}` }),
} satisfies Handlers
