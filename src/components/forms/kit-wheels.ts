import 'vant/es/date-picker/style'
import 'vant/es/picker/style'

export { default as DatePicker } from 'vant/es/date-picker'
export { default as Picker } from 'vant/es/picker'
