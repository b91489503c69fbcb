/** The few texts that follow the phone's language, in English and in Chinese. All other pages speak Simplified Chinese. */
const messages = {
  'locale.auto': ['System', '系統'],
  'locale.en': ['English', 'English'],
  'locale.zh-hans': ['简体中文', '简体中文'],
  'locale.zh-hant': ['繁体中文', '繁體中文'],
  'locale.ja': ['日语', '日语'],
  'index.language-change-confirm': ['Applying this setting will restart the app', '應用此設置將重啟App'],
  'me.about': ['About', '关于'],
  'me.about.updated': ['Check the update', '检查更新'],
  'me.about.update-value': ['This is the latest version', '已是最新版本'],
  'me.about.service': ['The service agreement', '服务协议'],
  'me.about.privacy': ['Privacy policy', '隐私政策'],
  'me.about.language': ['Language', '多语言'],
  'me.about.system-language': ['System Language', '系统语言'],
  'me.about.theme': ['Theme', '主题'],
  'me.about.white': ['White theme', '浅色主题'],
  'me.about.dark': ['Dark theme', '暗色主题'],
} satisfies Record<string, [english: string, chinese: string]>

/** "en", "zh-Hans", "zh-Hant"; a language without texts of its own reads Chinese. */
export const message = (key: keyof typeof messages, language = navigator.language) =>
  messages[key][/^en\b/.test(language) ? 0 : 1]
