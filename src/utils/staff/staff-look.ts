import { usePage } from '@/shell/page'

/** Turns this page orange: whatever uses `--accent`, the kit's controls, and the dialogs above it. `staff-bar` does it, too. */
export function useStaffLook() {
  usePage().look.value = 'staff-look'
}
