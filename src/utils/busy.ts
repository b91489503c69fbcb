import { ref } from 'vue'

/** One request at a time: while a step runs, `run` drops every other one and `busy` is true. */
export function useBusy() {
  const busy = ref(false)
  async function run<Result>(step: () => Promise<Result>) {
    if (busy.value) return undefined
    busy.value = true
    try {
      return await step()
    } finally {
      busy.value = false
    }
  }
  return { busy, run }
}
