import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { edit } from './edit.ts'
import type { Manifest } from './manifest.ts'
import { iconPicture, launchPicture } from './pictures.ts'

const MAIN = 'android/app/src/main'
const RES = `${MAIN}/res`

/** Pixels of an icon's 48 dp. */
const densities = { mdpi: 48, hdpi: 72, xhdpi: 96, xxhdpi: 144, xxxhdpi: 192 }

/** Our lines at the end of the first such element, between two marks: the next run replaces them. */
function atEndOf(element: string, indent: string, lines: string[]): [RegExp, string] {
  const [from, to] = [`<!-- ${element}: written by npm run native -->`, `<!-- ${element}: end -->`]
  const block = [from, ...lines, to].map(line => `\n${indent}${line}`).join('')
  return [new RegExp(`(?:\\s*${from}[^]*?${to})?(\\s*</${element}>)`), `${block}$1`]
}

const view = '<action android:name="android.intent.action.VIEW" />'

const launchLinks = ({ scheme }: Manifest) => [
  '<intent-filter>',
  `    ${view}`,
  '    <category android:name="android.intent.category.DEFAULT" />',
  '    <category android:name="android.intent.category.BROWSABLE" />',
  `    <data android:scheme="${scheme}" />`,
  '</intent-filter>',
]

const permissions = (manifest: Manifest) => manifest.permissions.flatMap(({ android }) => android).map(entry => {
  const [name, maxSdk] = typeof entry === 'string' ? [entry] : entry
  return `<uses-permission android:name="android.permission.${name}"${maxSdk ? ` android:maxSdkVersion="${maxSdk}"` : ''} />`
})

const queries = ({ otherApps }: Manifest) => [
  '<queries>',
  ...otherApps.map(scheme => `    <intent>${view}<data android:scheme="${scheme}" /></intent>`),
  // Without it a page's "take a photo" finds no camera app.
  '    <intent><action android:name="android.media.action.IMAGE_CAPTURE" /></intent>',
  '    <intent><action android:name="android.media.action.VIDEO_CAPTURE" /></intent>',
  '</queries>',
]

const locales = ({ language }: Manifest) => `<locale-config xmlns:android="http://schemas.android.com/apk/res/android">
    <locale android:name="${language}" />
</locale-config>
`

/** Android 12 copies an app's data to a new phone although the manifest forbids backups. Each place has to be named. */
function noBackups() {
  const places = ['root', 'file', 'database', 'sharedpref', 'external', 'device_root', 'device_file', 'device_database', 'device_sharedpref']
  const nothing = places.map(place => `\n        <exclude domain="${place}" />`).join('')
  return `<data-extraction-rules>
    <cloud-backup>${nothing}
    </cloud-backup>
    <device-transfer>${nothing}
    </device-transfer>
</data-extraction-rules>
`
}

function writeActivity() {
  const sources = `${MAIN}/java`
  const activity = `${sources}/${readdirSync(sources, { recursive: true }).find(file => String(file).endsWith('MainActivity.java'))}`
  const source = readFileSync(activity, 'utf8')
  // Before Android 15 an app has to ask for the place behind the system's bars.
  if (!source.includes('EdgeToEdge')) edit(
    activity,
    [/import com/, 'import android.os.Bundle;\nimport androidx.activity.EdgeToEdge;\n$&'],
    [/BridgeActivity \{\}/, `BridgeActivity {
    @Override
    protected void onCreate(Bundle savedInstanceState) {
        super.onCreate(savedInstanceState);
        EdgeToEdge.enable(this);
    }
}`],
  )
  // An activity without a web view has no bridge.
  const client = 'if (bridge != null) bridge.setWebViewClient(new AppWebViewClient(bridge));'
  // Android ends an app in the background, and starts it anew with the link or the push that had started it before.
  const isOld = 'savedInstanceState != null || (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0'
  edit(
    activity,
    [/(?:import android\.content\.Intent;\n)?import android\.os/, 'import android.content.Intent;\nimport android.os'],
    [/(?:if \(savedInstanceState.*\s*)?super\.onCreate/, `if (${isOld}) setIntent(new Intent(Intent.ACTION_MAIN));\n        super.onCreate`],
    [/(EdgeToEdge\.enable\(this\);)(?:\s*if \(bridge.*)?/, `$1\n        ${client}`],
  )
  const code = readFileSync(new URL('AppWebViewClient.java', import.meta.url), 'utf8')
  writeFileSync(activity.replace('MainActivity', 'AppWebViewClient'), `${/^package .*/m.exec(source)![0]}\n\n${code}`)
}

async function writePictures(manifest: Manifest) {
  for (const [density, size] of Object.entries(densities)) {
    const icon = await iconPicture(manifest, size)
    for (const name of ['ic_launcher', 'ic_launcher_round']) writeFileSync(`${RES}/mipmap-${density}/${name}.png`, icon)
    // A launcher shows the middle 72 dp of these 108.
    writeFileSync(`${RES}/mipmap-${density}/ic_launcher_foreground.png`, await iconPicture(manifest, size * 108 / 48, 72 / 108))
  }
  // One picture for all screens, in place of the template's eleven.
  for (const folder of readdirSync(RES)) rmSync(`${RES}/${folder}/splash.png`, { force: true })
  mkdirSync(`${RES}/drawable-nodpi`, { recursive: true })
  writeFileSync(`${RES}/drawable-nodpi/splash.png`, await launchPicture(manifest))
}

export async function writeAndroid(manifest: Manifest) {
  edit(
    'android/variables.gradle',
    [/targetSdkVersion = (?:3[6-9]|[4-9]\d)/, '$&'], // Google Play refuses what an older project makes
    [/minSdkVersion = \d+/, `minSdkVersion = ${manifest.oldest.androidSdk}`],
  )
  writeActivity()
  edit(
    `${MAIN}/AndroidManifest.xml`,
    [/\s*<uses-permission android:name="android.permission.INTERNET" \/>/, ''], // it is among ours below
    [/<application(?: android:localeConfig=".*?")?(?: android:dataExtractionRules=".*?")?/, '<application android:localeConfig="@xml/locales" android:dataExtractionRules="@xml/no_backups"'],
    [/(android:allowBackup=)"\w+"/, '$1"false"'], // it would hold the sign-in and the door keys
    [/(android:name="\.MainActivity")(?: android:screenOrientation="\w+")?/, '$1 android:screenOrientation="portrait"'],
    atEndOf('activity', ' '.repeat(12), launchLinks(manifest)),
    atEndOf('manifest', ' '.repeat(4), [...permissions(manifest), ...queries(manifest)]),
  )
  edit(
    'android/app/build.gradle',
    [/applicationId ".*"/, `applicationId "${manifest.id}"`],
    [/versionCode \d+/, `versionCode ${manifest.build}`],
    [/versionName ".*"/, `versionName "${manifest.version}"`],
  )
  edit(`${RES}/values/strings.xml`, [/(name="(?:app_name|title_activity_main)">)[^<]*/g, `$1${manifest.name}`])
  edit(
    `${RES}/values/styles.xml`,
    [/AppCompat\.(?:DayNight|Light)\.NoActionBar/, 'AppCompat.Light.NoActionBar'], // the app has no dark look
    // Shows behind the bars where the web view has to stay clear of them.
    [/(<item name="android:background">@null<\/item>)(?:\s*<item name="android:windowBackground">.*)?/, '$1\n        <item name="android:windowBackground">@android:color/white</item>'],
  )
  writeFileSync(`${RES}/xml/locales.xml`, locales(manifest))
  writeFileSync(`${RES}/xml/no_backups.xml`, noBackups())
  await writePictures(manifest)
}
