import { getCurrentScope, onScopeDispose } from 'vue'
import { reportFault } from './faults'

type Listener = (value: never) => void

const listeners = new Map<string, Set<Listener>>()

/** App-wide events by name. One listener's error never keeps the event from the next. */
export const events = {
  /** Returns the function that stops listening. Inside a component it stops by itself when the component ends. */
  on<T = unknown>(name: string, listener: (value: T) => void) {
    const set = listeners.get(name) ?? new Set()
    listeners.set(name, set.add(listener as Listener))
    const stop = () => void set.delete(listener as Listener)
    if (getCurrentScope()) onScopeDispose(stop)
    return stop
  },
  emit(name: string, value?: unknown) {
    for (const listener of [...(listeners.get(name) ?? [])]) {
      try {
        listener(value as never)
      } catch (error) {
        reportFault(error)
      }
    }
  },
}
