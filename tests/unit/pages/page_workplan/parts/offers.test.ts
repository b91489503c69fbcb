/*
 * Checks which actions a plan and its entries offer, depending on mode, status and right.
 * `offered` turns each returned object into one line of words, so that a table row can name the
 * whole offer.
 */
import { expect, test } from 'vitest'
import type { PlanSchedule } from '@/api/workplan_api'
import { ALL, entryOffers, MINE, planOffers } from '@/pages/page_workplan/parts/offers'

const step = { is_last_part: '0', statuc_cd: '1000' }
const last = (statuc_cd: string) => ({ is_last_part: '1', statuc_cd })
/**
 * A `true` gives its key, another truthy value gives itself, and a falsy one falls away. The words
 * follow the order of the keys.
 */
const offered = (offers: object) => Object.entries(offers).flatMap(([name, value]) => (value === true ? name : value || [])).join(' ')

// The order of the entries matters: [last(''), step] lets the person add, [step, last('')] does
// not.
test.each<[string, string, string, PlanSchedule[], string]>([
  [MINE, '1', '1', [], 'start'],
  [MINE, '2', '0', [], 'progress'],
  [MINE, '2', '0', [last(''), step], 'progress add'],
  [MINE, '2', '0', [last(''), last('2000')], 'progress add'],
  [MINE, '2', '0', [step, last('')], 'progress'],
  [MINE, '2', '0', [last('2000'), step], 'progress'],
  [MINE, '3', '1', [last('1000')], 'progress'],
  [ALL, '1', '1', [], 'progress'],
  [ALL, '2', '1', [step], 'progress'],
  [ALL, '3', '1', [last('1000')], 'progress accept'],
  [ALL, '3', '0', [last('1000')], 'progress'],
])('in mode %s a plan in status %s, with right %s and %j, offers: %s', (mode, status, isPri, entries, offers) => {
  expect(offered(planOffers(mode, status, isPri, entries))).toBe(offers)
})

// A last part with status 2000 can be modified again, but only in mode MINE.
test.each([
  [MINE, step, 'modify'],
  [MINE, last(''), 'last'],
  [MINE, last('1000'), 'last handedIn'],
  [MINE, last('2000'), 'last sentBack modify'],
  [ALL, last('2000'), ''],
])('in mode %s the entry %j offers: %s', (mode, entry, offers) => {
  expect(offered(entryOffers(mode, entry))).toBe(offers)
})
