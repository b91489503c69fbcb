import { reactive, ref } from 'vue'

/** Groups that fold one by one, and one switch that sets them all. They start open. */
export function useFolds() {
  const allOpen = ref(true)
  const flipped = reactive(new Set<unknown>())

  const isOpen = (key: unknown) => allOpen.value !== flipped.has(key)

  function flip(key: unknown) {
    if (!flipped.delete(key)) flipped.add(key)
  }

  function flipAll() {
    allOpen.value = !allOpen.value
    flipped.clear()
  }

  return { allOpen, isOpen, flip, flipAll }
}
