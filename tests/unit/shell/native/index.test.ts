/*
 * Checks the native layer against plug-ins made up for each test. `phoneWith` clears the module
 * cache and puts a false `Capacitor` in place, and the test then imports the module it needs, so
 * that it meets just those plug-ins. An import before that call would bring a module from an
 * earlier phone. What the plug-ins were called with, or what the listeners heard, is the result.
 */
import { afterEach, expect, test, vi } from 'vitest'

/** The modules anew, inside a native shell that has just these plug-ins. */
function phoneWith(Plugins: object) {
  // Without this the next import would return a module that has already met other plug-ins.
  vi.resetModules()
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, Plugins })
}

afterEach(() => vi.unstubAllGlobals())

const answering = (answer?: object) => vi.fn(async () => answer)

// Only 'granted' gives 1; 'prompt-with-rationale' gives 0. Without its plug-in the phone call
// answers with an error object, the camera with a plain 0.
test.each([
  ['CALL_PHONE', { Permissions: { request: answering({ result: -1 }) } }, { result: -1 }],
  ['CALL_PHONE', {}, { code: -1, message: expect.any(String) }],
  ['ACCESS_FINE_LOCATION', { Geolocation: { requestPermissions: answering({ location: 'granted' }) } }, { result: 1 }],
  ['ACCESS_FINE_LOCATION', { Geolocation: { requestPermissions: answering({ location: 'prompt-with-rationale' }) } }, { result: 0 }],
  ['CAMERA', {}, { result: 0 }],
])('%s is granted only where somebody has granted it (%#)', async (name, plugins, answer) => {
  phoneWith(plugins)
  const { native } = await import('@/shell/native')
  expect(await native.requestPermission(`android.permission.${name}`)).toEqual(answer)
})

/**
 * A function, so that the rejected promise is made only when the plug-in is called.
 */
const refuses = () => Promise.reject(new Error('not now'))

test.each([{ Permissions: { check: refuses } }, { Geolocation: { checkPermissions: refuses } }])('what can\'t be asked isn\'t granted (%#)', async plugins => {
  phoneWith(plugins)
  const { native } = await import('@/shell/native')
  expect(await native.hasPermission('android.permission.ACCESS_FINE_LOCATION')).toBe(false)
})

test('a record for the statistics may fail: nobody waits for it', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  phoneWith({ Statistics: { event: refuses } })
  const { native } = await import('@/shell/native')
  native.statistics('Um_Event_LoginSuc', {})
  // The call hands back nothing to await here, so the test polls until the rejection has been
  // caught and logged.
  await vi.waitFor(() => expect(warn).toHaveBeenCalled())
})

test.each([['as an answer alone', false], ['as an event too', true]])('the link of the start is heard once when it comes %s', async (_, asEvent) => {
  const url = 'tqowner://teamId=7'
  let arrive: (event: { url: string }) => void = () => {}
  // With `asEvent` the link arrives during the registration itself, before `getLaunchUrl` has
  // answered with the same one. The two must count as one.
  const addListener = (_: string, listener: typeof arrive) => {
    arrive = listener
    if (asEvent) arrive({ url })
  }
  phoneWith({ App: { addListener, getLaunchUrl: answering({ url }) } })
  const heard: string[] = []
  await (await import('@/shell/native/launch-link')).launchLink.listen(link => heard.push(link))
  expect(heard).toEqual([url])
  arrive({ url }) // the person follows the same link again
  expect(heard).toEqual([url, url])
})

test('a notification asks for its permission, and a tap on it brings its payload back', async () => {
  const local = {
    checkPermissions: answering({ display: 'prompt' }),
    requestPermissions: answering({ display: 'granted' }),
    schedule: vi.fn(),
    addListener: vi.fn(),
  }
  phoneWith({ LocalNotifications: local })
  const { notifications } = await import('@/shell/native/notifications')
  const payload = { type: '2', path: '/pages/vaziv/mine' }
  const tapped = vi.fn()
  // The tap listener is registered before anything is shown, and stays the first call on
  // `addListener`, which is read below.
  await notifications.onTap(tapped)
  await notifications.show({ title: '停水', content: '明日上午', payload })

  const [notification] = local.schedule.mock.calls[0][0].notifications
  expect(notification).toMatchObject({ title: '停水', body: '明日上午' })
  // The scheduled notification itself is handed back, so the payload must travel inside it.
  // 'dismiss' must bring nothing, hence one call.
  for (const actionId of ['dismiss', 'tap']) local.addListener.mock.calls[0][1]({ actionId, notification })
  expect(tapped.mock.calls).toEqual([[payload]])
})

test('Android saves a picture into the app\'s own album, which it makes first', async () => {
  const media = { getAlbumsPath: answering({ path: '/media' }), getAlbums: answering({ albums: [] }), createAlbum: answering(), savePhoto: answering() }
  phoneWith({ Media: media })
  ;(await import('@/shell/device')).device.platform = 'android'
  await (await import('@/shell/native/album')).album.savePicture('https://images.example.com/a.png')
  expect(media.createAlbum).toHaveBeenCalledWith({ name: '禾邻管家' })
  // The list of albums was empty, so the identifier is put together from the albums' path and the
  // new name.
  expect(media.savePhoto).toHaveBeenCalledWith({ path: 'https://images.example.com/a.png', albumIdentifier: '/media/禾邻管家' })
})
