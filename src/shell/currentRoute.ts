import { type RouteName, routeEntry, routeTable } from '@/app/routeTable';

// Which page is in front, read from the whole navigation state.

export type ActiveRoute = { name: string; params?: object };
type StateNode = { index?: number; routes?: readonly (ActiveRoute & { state?: StateNode })[] };

/** The deepest focused route. A state that has yet to become complete focuses its last route, as the navigators do. */
export function getActiveRoute(state: StateNode | undefined): ActiveRoute | undefined {
  const route = state?.routes?.[state.index ?? state.routes.length - 1];
  return route?.state ? getActiveRoute(route.state) : route;
}

const NAMES = new Map(
  (Object.keys(routeTable) as RouteName[]).flatMap((name) =>
    [name, ...(routeEntry(name).aliases ?? [])].map((alias): [string, RouteName] => [alias.toLowerCase(), name]),
  ),
);

/** The route that a caller means, in whatever letters; a name that no route has stays as it is. */
export function normalizeRouteName(name: unknown): string | undefined {
  if (typeof name !== 'string' || !name) return undefined;
  return NAMES.get(name.trim().toLowerCase()) ?? name;
}

/** A navigator that is yet to be drawn stands for the page that it was asked for. */
export function pageOf(route: ActiveRoute): ActiveRoute {
  if (route.name !== 'Main' && route.name !== 'Auth') return route;
  const { screen, params } = (route.params ?? {}) as { screen?: string; params?: object };
  return { name: screen ?? (route.name === 'Main' ? 'Home' : 'Login'), params };
}

/** The page in front. `main` is the route of the layout itself. */
export function currentRoute(active: ActiveRoute | undefined, main: ActiveRoute): ActiveRoute {
  const { name, params } = pageOf(active ?? main);
  return { name: normalizeRouteName(name) ?? 'Home', params };
}
