/*
 * Loads door keys from two replies, the doors first and then the authorisation, and reads them
 * back through doorKeys. Replies are used up in the order they are queued, so each pair stands for
 * one load. The token and the estate in the store decide whose keys they are.
 */
import { beforeEach, expect, test } from 'vitest'
import { useStore } from '@/store'
import { doorKeys, loadDoorKeys } from '@/utils/estate/door-keys'
import { newNetwork, reply } from '#unit/network.ts'

const store = useStore()
/**
 * The position gives the door_id. Of the vendors '1', '3', '2' and the number 2, the first and
 * third doors are kept.
 */
const doors = ['1', '3', '2', 2].map((manufacturer_cd, door_id) => ({ door_id, manufacturer_cd, physics_add: null }))
const kept = { doors: [doors[0], doors[2]], certification: 'pass' }

function serverHasKeys() {
  reply({ 561: doors })
  reply({ resultCode: '1000', 561: 'pass' })
}

beforeEach(() => {
  newNetwork()
  store.setAccessToken('t')
  store.setProject({ service_id: 561 })
})

test('the door page waits for keys on their way, gets those of the two vendors, and keeps them without a network', async () => {
  serverHasKeys()
  // Not awaited, so doorKeys meets a load that is still under way.
  void loadDoorKeys()
  expect(await doorKeys()).toEqual(kept)
  reply('', 500)
  reply('', 500)
  await loadDoorKeys()
  expect(await doorKeys()).toEqual(kept)
})

test('keys that didn\'t come are asked for again by the door page', async () => {
  reply('', 500)
  reply('', 500)
  await loadDoorKeys()
  serverHasKeys()
  expect(await doorKeys()).toEqual(kept)
})

test('an authorisation that didn\'t come is asked for again, and read at the opening', async () => {
  const msDoors = { 561: [doors[2]] }
  reply(msDoors)
  reply('', 500)
  await loadDoorKeys()
  reply(msDoors)
  reply({ resultCode: '1000', 561: 'pass' })
  const keys = await doorKeys()
  // The authorisation may arrive after doorKeys has returned, and is then filled into the same
  // object. A copy of certification taken earlier would miss it.
  await expect.poll(() => keys.certification).toBe('pass')
})

test('an estate without doors or without an authorisation takes the old ones away', async () => {
  serverHasKeys()
  await loadDoorKeys()
  reply({})
  // The result code 1001 outweighs the 'pass' beside it.
  reply({ resultCode: '1001', 561: 'pass' })
  await loadDoorKeys()
  expect(await doorKeys()).toEqual({ doors: [], certification: '' })
})

test.each([
  ['a sign-out', () => store.logoutClear()],
  ['a change of estates', () => store.setProject({ service_id: 562 })],
])('keys that come after %s are dropped', async (_, change) => {
  serverHasKeys()
  void loadDoorKeys()
  change()
  expect(await doorKeys()).toEqual({ doors: [], certification: '' })
})
