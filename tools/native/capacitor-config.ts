import type { CapacitorConfig } from '@capacitor/cli'
import type { Manifest } from './manifest.ts'

export const ERROR_PAGE = 'cannot-start.html'

export const capacitorConfig = (manifest: Manifest): CapacitorConfig => ({
  appId: manifest.id,
  appName: manifest.name,
  webDir: 'dist',
  backgroundColor: '#ffffff',
  loggingBehavior: 'none', // the bridge would log every request with its token
  server: { errorPath: ERROR_PAGE }, // without one, a web view that is too old shows a blank screen
  android: {
    minWebViewVersion: manifest.oldest.webView,
  },
  ios: { preferredContentMode: 'mobile' }, // an iPad's web view would pass for a Mac, and get the desktop pages of partners
  plugins: {
    CapacitorHttp: { enabled: true }, // the API server allows no other origin: a web view's own requests fail their preflight
    SplashScreen: { launchAutoHide: false, androidScaleType: 'CENTER_CROP' },
    // The page lies behind the bars. A web view below 140 can't tell their height: there the shell keeps it clear of them.
    SystemBars: { style: 'LIGHT', insetsHandling: 'native', initialViewportFitValueHint: 'cover' },
  },
})
