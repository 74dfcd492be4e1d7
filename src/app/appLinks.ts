import { type RouteEntry, routeTable } from './routeTable.ts';

/**
 * The addresses of the site that Android opens in the app: its pages. All others stay with the browser, such as legal pages
 * and customer service.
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
