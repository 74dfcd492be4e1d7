import { type RouteEntry, routeTable } from './routeTable.ts';

/** Android opens these addresses in the app: its pages, but no legal pages or customer service. */
export function appLinks(origin: string) {
  const { host } = new URL(origin);
  const paths = Object.values<RouteEntry>(routeTable).flatMap(({ path }) => (path ? [`/${path}`] : []));
  return ['/', ...paths].map((path) => ({
    scheme: 'https',
    host,
    pathPattern: path.replace(/:\w+/g, '.*'),
  }));
}
