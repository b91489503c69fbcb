import type { Call, Fields } from '../core/index.ts'

// One path gives the advertisements of all places. Each area says what its own places show.

const places = new Map<string, (call: Call) => Fields[]>()

/** `location` is the request's `adLocationCd`. */
export function advertise(location: string, ads: (call: Call) => Fields[]) {
  places.set(location, ads)
}

export const adsAt = (location: string, call: Call) => places.get(location)?.(call) ?? []
