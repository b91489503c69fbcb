import { computed, ref } from 'vue'
import { storage } from '@/shell/storage'

/** The few texts that follow the app's language, in English and in Chinese. All other pages speak Simplified Chinese. */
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

export type MessageKey = keyof typeof messages

/** "en", "zh-Hans", "zh-Hant", "ja" and the like: a phone's language without its region. */
function localeOf(tag: string) {
  const { language, script } = new Intl.Locale(tag).maximize()
  return language === 'zh' ? `zh-${script}` : language
}

export const systemLocale = localeOf(navigator.language)

const chosen = ref(storage.get<string>('locale') || 'auto')

export const locale = computed(() => (chosen.value === 'auto' ? systemLocale : chosen.value))

/** "auto" follows the phone. */
export function setLocale(code: string) {
  chosen.value = code
  storage.set('locale', code)
}

/** A language without texts of its own reads Chinese. */
export const message = (key: MessageKey) => messages[key][locale.value === 'en' ? 0 : 1]
