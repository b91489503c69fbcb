/**
 * The operator's own plug-ins: all that the app expects of them, for whoever writes their Android and iOS sides.
 *
 * Each is a Capacitor plug-in, registered under its key in `OperatorPlugins`. A method takes at most one record and
 * resolves once; it rejects when it could not do its work. Any of them may be missing from a build.
 */

export interface OperatorPlugins {
  Permissions: Permissions
  Push: Push
  Statistics: Statistics
  Messenger: Messenger
  PackageInstaller: PackageInstaller
  'RARURarora-PayModule': Payment
  'ZADezoDodAdidiv-LopeOpenDoorModule': DoorOpener<LopeOpening>
  'ZADezoDodAdidiv-MSOpenDoorModule': DoorOpener<MsOpening>
  'TQTyyLoginPlugin-TyyLoginModule': CarrierLogin
  'TQTuiPlugin-TQTUIModule': LiveMessaging
  TqTuiPlayView: LiveView
  'TQLogoPlugin-TQLogoModule': AppIcon
}

/** The bridge hands this over at once, not as a promise. */
export interface Listening {
  remove(): Promise<void>
}

/** Android's runtime permissions, by their whole names: "android.permission.CAMERA". */
export interface Permissions {
  /** 1 granted, 0 denied this time, -1 denied for good. Where one name stands for several, the strongest refusal. */
  request(options: { name: string }): Promise<{ result: 1 | 0 | -1 }>
  /** Never asks the person. */
  check(options: { name: string }): Promise<{ granted: boolean }>
}

export interface PushMessage {
  title: string
  content: string
  /** `type` 1: `path` is a web link; 2: a route of the app; anything else: a message to show. */
  payload?: { type?: string | number, path?: string }
}

export interface Push {
  /** The id under which pushes reach this installation. */
  clientId(): Promise<{ clientid: string }>
  /**
   * "click": the person tapped a push; one that started the app is kept until somebody listens (`retainUntilConsumed`).
   * "receive": a push came while the app ran; the plug-in shows nothing, the app does.
   */
  addListener(event: 'click' | 'receive', listener: (message: PushMessage) => void): Listening
}

export interface Statistics {
  /** `fields` is a text or a flat record. */
  event(options: { event: string, fields: unknown }): Promise<void>
}

/** A web page as a card in WeChat. */
export interface ShareCard {
  title: string
  summary: string
  imageUrl: string
  href: string
  /** A chat, which is the default, or the person's moments. */
  scene?: 'WXSceneSession' | 'WXSceneTimeline'
}

export interface MiniProgram {
  id: string
  path: string
  /** 0 is the released version. */
  type: number
}

/** WeChat. */
export interface Messenger {
  /** Holds "weixin" while WeChat is installed. */
  services(): Promise<{ ids: string[] }>
  card(card: ShareCard): Promise<void>
  /** `image` is a `data:` address. */
  picture(picture: { image: string, scene: ShareCard['scene'] }): Promise<void>
  miniProgram(program: MiniProgram): Promise<void>
  /** Asks for the authorisation code alone: the server trades it. Rejects when the person refuses. */
  authorize(): Promise<{ code: string }>
}

export interface DownloadProgress {
  downloadedSize: number
  /** 0 or less while the server hasn't told the size. */
  totalSize: number
}

/** Android only: the app's own update. */
export interface PackageInstaller {
  /** Resolves with the HTTP status and the kept file. */
  download(options: { url: string }): Promise<{ status: number, file: string }>
  addListener(event: 'progress', listener: (progress: DownloadProgress) => void): Listening
  /** Through the system's installer, which refuses a package that isn't signed like the installed one. */
  install(options: { file: string }): Promise<void>
  restart(): Promise<void>
}

export interface Payment {
  /**
   * Hands an order to the payment app of `method` (the gateway's number for it) and resolves when the person is back.
   * `order` is the gateway's text without its quotes. Only the server knows for sure what has been paid. It rejects only
   * where no payment app has taken the order.
   */
  pay(options: { method: string, order: string }): Promise<{ outcome: 'paid' | 'cancelled' }>
}

/** The server's record of a door, whole. A scan hands back those that are near, and may add fields for the opening. */
export type Door = { door_name?: string, manufacturer_cd?: string } & Record<string, unknown>

/** The vendors spell it `sucess`. `desString` is the vendor's error code. A failure resolves too. */
export type DoorAnswer<Found = object> = ({ sucess: true } & Found) | { sucess: false, desString: number }

export interface LopeOpening {
  bleBean: Door
}

export interface MsOpening extends LopeOpening {
  /** The server's authorisation for the estate, as it came. */
  doors_certification_info_by_service: unknown
  /** In ms. */
  openDoorTimeoutNew: number
}

/** Doors over Bluetooth. */
export interface DoorOpener<Opening> {
  /** Once, at launch. */
  configSDK(): Promise<void>
  /** Looks for `scanTime` ms. Finding no door is a success with an empty list. */
  scanBluetoothDeviceCallBack(options: { scanTime: number, door_info: Door[] }): Promise<DoorAnswer<{ devices: Door[] }>>
  /** May be called again before an earlier call has its answer. */
  openDoorWithInfo(options: Opening): Promise<DoorAnswer>
}

/** One-click sign-in by the number of the phone's SIM card. */
export interface CarrierLogin {
  /** Once, at launch. */
  configSDK(): Promise<void>
  /** Shows the carrier's own question. */
  preLoginModule(): Promise<{ success: true, userId: string, token: string } | { success: false }>
}

export interface LiveUser {
  userID: string
  userSig: string
}

export interface LiveMessaging {
  loginIM(user: LiveUser): Promise<void>
}

/** The player of a live room. It fills the window *behind* the web view, and makes that see-through while it plays. */
export interface LiveView {
  /** Before any other call: the messaging group whose members are counted. */
  addGroupId(options: { groupId: string }): Promise<void>
  startPlay(options: { url: string }): Promise<void>
  /** Android only. */
  loginIm(user: LiveUser): Promise<void>
  /** Followed by "onStopPlaySuccess", also when nothing played. */
  stopPlayAndQuitGroup(): Promise<void>
  addListener(event: 'onOnLineMemberCount', listener: (count: { number: number }) => void): Listening
  addListener(event: 'onStopPlaySuccess', listener: () => void): Listening
}

export interface AppIcon {
  /** The name of one of the icons that the build carries. */
  setAlternateIconName(options: { logoName: string }): Promise<void>
}
