/*
 * Brings an existing Xcode project in line with the manifest: the Swift sources, Info.plist, the
 * privacy file, the build settings and the pictures. writeIos runs the steps one after another,
 * and each reads its file from disk anew, so the two that edit the project file build on each
 * other's result. Paths start at the working directory. The steps can be repeated on their own
 * output, except the privacy file, which is written only once.
 */
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { build, parse } from 'plist'
import { edit } from './edit.ts'
import type { Manifest } from './manifest.ts'
import { iconPicture, launchPicture } from './pictures.ts'

const APP = 'ios/App/App'
const PROJECT = `${APP}.xcodeproj/project.pbxproj`

function writeInfo(manifest: Manifest) {
  const file = `${APP}/Info.plist`
  const info = parse(readFileSync(file, 'utf8')) as { CFBundleURLTypes?: { CFBundleURLName?: string }[] }
  // One pair for each key: location gives two keys with the same reason, a permission without iOS
  // keys gives none.
  const reasons = manifest.permissions.flatMap(({ ios = [], reason }) => ios.map(key => [key, reason]))
  // The payment and messaging libraries answer through schemes of their own, which a native developer adds.
  const othersSchemes = (info.CFBundleURLTypes ?? []).filter(type => type.CFBundleURLName !== 'launch-links')
  // Later keys win, so the file's own values have to come first. What the manifest doesn't set
  // stays as it was.
  writeFileSync(file, build({
    ...info,
    ...Object.fromEntries(reasons),
    CFBundleDisplayName: manifest.name,
    CFBundleDevelopmentRegion: manifest.language,
    CFBundleLocalizations: [manifest.language],
    CFBundleURLTypes: [{ CFBundleURLName: 'launch-links', CFBundleURLSchemes: [manifest.scheme] }, ...othersSchemes],
    LSApplicationQueriesSchemes: manifest.otherApps,
    UISupportedInterfaceOrientations: ['UIInterfaceOrientationPortrait'],
    UIUserInterfaceStyle: 'Light',
  }))
}

/** It goes to the end of a file that the Xcode project already compiles: the one that makes the view controller. */
function writeViewController() {
  const source = readFileSync(new URL('AppViewController.swift', import.meta.url), 'utf8')
  const mark = '// From here on written by npm run native.'
  // The second pattern takes all text before the mark, without trailing blanks, and drops the
  // rest. Without a mark it matches the whole file, so the first run appends and later ones
  // replace.
  edit(
    `${APP}/SceneDelegate.swift`,
    [/(rootViewController = )\w+\(\)/, '$1AppViewController()'],
    [new RegExp(`^([^]*?)\\s*(?:${mark}[^]*)?$`), `$1\n\n${mark}\n${source}`],
  )
  edit(`${APP}/AppDelegate.swift`, [/@(?:UIApplicationMain|main)\b/, '@main'])
}

/** Once: the operator's plug-ins may add reasons of their own to the file, and Xcode sorts its project anew. */
function writePrivacyFile({ systemCallReasons }: Manifest) {
  const name = 'PrivacyInfo.xcprivacy'
  // The edits below insert after their match and would insert again on each run; this check
  // prevents it. The file is written last, so a failed edit leaves none and the next run tries
  // again.
  if (existsSync(`${APP}/${name}`)) return
  // Fixed ids in Xcode's form of 24 hex digits: one for the file, one for its entry in the build.
  // The edits below refer to both, and they must differ from every other id in the project.
  const [file, resource] = ['4E4C50520000000000000001', '4E4C50520000000000000002']
  edit(
    PROJECT,
    [/Begin PBXFileReference section.*/, `$&\n\t\t${file} /* ${name} */ = {isa = PBXFileReference; lastKnownFileType = text.xml; path = ${name}; sourceTree = "<group>"; };`],
    [/Begin PBXBuildFile section.*/, `$&\n\t\t${resource} /* ${name} in Resources */ = {isa = PBXBuildFile; fileRef = ${file} /* ${name} */; };`],
    [/\w+ \/\* Info\.plist \*\/,/, `$&\n\t\t\t\t${file} /* ${name} */,`],
    [/\w+ \/\* public in Resources \*\/,/, `$&\n\t\t\t\t${resource} /* ${name} in Resources */,`],
  )
  // FileTimestamp, for example, becomes NSPrivacyAccessedAPICategoryFileTimestamp with its one
  // reason in a list.
  writeFileSync(`${APP}/${name}`, build({
    NSPrivacyTracking: false,
    NSPrivacyAccessedAPITypes: Object.entries(systemCallReasons).map(([category, reason]) => ({
      NSPrivacyAccessedAPIType: `NSPrivacyAccessedAPICategory${category}`,
      NSPrivacyAccessedAPITypeReasons: [reason],
    })),
  }))
}

function replacePictures(set: string, picture: Buffer) {
  const folder = `${APP}/Assets.xcassets/${set}`
  // Overwrites under the existing names, so the set's own index still fits.
  for (const name of readdirSync(folder)) if (name.endsWith('.png')) writeFileSync(`${folder}/${name}`, picture)
}

export async function writeIos(manifest: Manifest) {
  writeViewController()
  writeInfo(manifest)
  writePrivacyFile(manifest)
  // These settings stand once for each build configuration, hence the global patterns.
  edit(
    PROJECT,
    [/PRODUCT_BUNDLE_IDENTIFIER = .*;/g, `PRODUCT_BUNDLE_IDENTIFIER = ${manifest.id};`],
    [/MARKETING_VERSION = .*;/g, `MARKETING_VERSION = ${manifest.version};`],
    [/CURRENT_PROJECT_VERSION = .*;/g, `CURRENT_PROJECT_VERSION = ${manifest.build};`],
    [/IPHONEOS_DEPLOYMENT_TARGET = .*;/g, `IPHONEOS_DEPLOYMENT_TARGET = ${manifest.oldest.ios};`],
  )
  replacePictures('AppIcon.appiconset', await iconPicture(manifest, 1024))
  replacePictures('Splash.imageset', await launchPicture(manifest))
}
