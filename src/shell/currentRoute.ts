import { type RouteName, routeEntry, routeTable } from '@/app/routeTable';

// Finds out which page is in front, from the navigation state.

export type ActiveRoute = { name: string; params?: object };
type StateNode = { index?: number; routes?: readonly (ActiveRoute & { state?: StateNode })[] };

/** The innermost route in front. If the state has no index, that is the last route, as in React Navigation. */
export function getActiveRoute(state: StateNode | undefined): ActiveRoute | undefined {
  const route = state?.routes?.[state.index ?? state.routes.length - 1];
  return route?.state ? getActiveRoute(route.state) : route;
}

const NAMES = new Map(
  (Object.keys(routeTable) as RouteName[]).flatMap((name) =>
    [name, ...(routeEntry(name).aliases ?? [])].map((alias): [string, RouteName] => [alias.toLowerCase(), name]),
  ),
);

/** The route with this name or alias, in upper or lower case. An unknown name stays unchanged. */
export function normalizeRouteName(name: unknown): string | undefined {
  if (typeof name !== 'string' || !name) return undefined;
  return NAMES.get(name.trim().toLowerCase()) ?? name;
}

/** Returns the page that a route shows. `Main` and `Auth` are navigators, whose parameters name the page. */
export function pageOf(route: ActiveRoute): ActiveRoute {
  if (route.name !== 'Main' && route.name !== 'Auth') return route;
  const { screen, params } = (route.params ?? {}) as { screen?: string; params?: object };
  return { name: screen ?? (route.name === 'Main' ? 'Home' : 'Login'), params };
}

/** The page in front. `main` is the route of the layout, used while no page is rendered yet. */
export function currentRoute(active: ActiveRoute | undefined, main: ActiveRoute): ActiveRoute {
  const { name, params } = pageOf(active ?? main);
  return { name: normalizeRouteName(name) ?? 'Home', params };
}
