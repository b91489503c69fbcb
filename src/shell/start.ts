import settings from '#settings'

/**
 * One build starts in two ways: as the app (entry page, router, tabs), or, below `/tq-vaziv/`, as the one web page
 * that the address names. The app shows such pages in an iframe.
 */
export const start: 'app' | 'web' = location.pathname.includes('/tq-vaziv/') ? 'web' : 'app'

export const framed = window.parent !== window

export type AppType = 'vaziv' | 'manager' | 'wx'

function findAppType(): AppType {
  const built = settings.APP_TYPE as AppType
  if (!__DEMO__) return built
  const asked = new URLSearchParams(location.search).get('app')
  try {
    if (asked) sessionStorage.setItem('app-type', asked)
    return (sessionStorage.getItem('app-type') as AppType | null) ?? built
  } catch {
    return (asked as AppType | null) ?? built
  }
}

/** Residents' build, staff's build, or the mini program's. The demo follows `?app=manager` for as long as its tab lives. */
export const appType = findAppType()
