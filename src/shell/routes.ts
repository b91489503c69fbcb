/** What the shell knows of a page before its code loads. What is left out is the usual. */
export interface RouteOptions {
  /** Stands in the frame while the page loads; later only where the shell draws the title bar. */
  title: string
  /** Reached by a switch or relaunch only, and asks before "back" quits the app. */
  tab?: true
  /** Not a tab, but "back" asks and quits here too. */
  quit?: true
  /**
   * People reach it by a link; with "host" only inside a host app, and with another word only where that is the link's whole
   * query. Anybody can write a link: the page trusts nothing in its query and spends nothing unasked.
   */
  web?: true | 'host' | 'qw'
  /** The shell draws the title bar; other pages draw their own. */
  bar?: true
  /** White status-bar text. */
  light?: true
  pullDown?: true
  bounce?: false
  scroll?: false
  /** The page shrinks above the soft keyboard. */
  resize?: true
  /** Transparent, fades in, and covers nothing: the page below stays on show. */
  overlay?: true
}

export type Pages = Record<string, Record<string, string | RouteOptions>>

/** From pages grouped by directory to routes as the stack names them, without a leading "/". A plain text is a title. */
export function readRoutes(pages: Pages) {
  const routes = new Map<string, RouteOptions>()
  for (const [directory, names] of Object.entries(pages)) {
    for (const [name, page] of Object.entries(names)) {
      routes.set(`${directory}/${name}`, typeof page === 'string' ? { title: page } : page)
    }
  }
  return routes
}
