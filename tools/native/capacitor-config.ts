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
    adjustMarginsForEdgeToEdge: 'auto', // Android 15 lays its bars over every app
  },
  plugins: {
    CapacitorHttp: { enabled: true }, // the API server allows no other origin: a web view's own requests fail their preflight
    SplashScreen: { launchAutoHide: false, androidScaleType: 'CENTER_CROP' },
    StatusBar: { style: 'LIGHT', backgroundColor: '#ffffff' },
  },
})
