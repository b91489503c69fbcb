/*
 * Bundles both pickers and their styles for one dynamic import.
 */
import DatePicker from 'vant/es/date-picker'
import 'vant/es/date-picker/style'
import Picker from 'vant/es/picker'
import 'vant/es/picker/style'

export default { DatePicker, Picker }
