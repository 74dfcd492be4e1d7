import { type RouteEntry, routeTable } from './routeTable.ts';

/**
 * The site's addresses that Android opens in the app instead of the browser: the app's pages, but neither legal pages
 * nor customer service.
 */
export function appLinks(origin: string) {
  const { host } = new URL(origin);
  const paths = Object.values<RouteEntry>(routeTable).flatMap(({ path }) => (path ? [`/${path}`] : []));
  return ['/', ...paths].map((path) => ({
    scheme: 'https',
    host,
    pathPattern: path.replace(/:\w+/g, '.*'),
  }));
}
