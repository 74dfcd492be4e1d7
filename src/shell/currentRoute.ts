import { type RouteName, routeEntry, routeTable } from '@/app/routeTable';

// Finds out which page is in front, from the navigation state.

export type ActiveRoute = { name: string; params?: object };
type StateNode = { index?: number; routes?: readonly (ActiveRoute & { state?: StateNode })[] };

/** Without an index, React Navigation shows the last route. */
export function getActiveRoute(state: StateNode | undefined): ActiveRoute | undefined {
  const route = state?.routes?.[state.index ?? state.routes.length - 1];
  return route?.state ? getActiveRoute(route.state) : route;
}

const NAMES = new Map(
  (Object.keys(routeTable) as RouteName[]).flatMap((name) =>
    [name, ...(routeEntry(name).aliases ?? [])].map((alias): [string, RouteName] => [alias.toLowerCase(), name]),
  ),
);

export function normalizeRouteName(name: unknown): string | undefined {
  if (typeof name !== 'string' || !name) return undefined;
  return NAMES.get(name.trim().toLowerCase()) ?? name;
}

/** `Main` and `Auth` are navigators: their parameters name the page. */
export function pageOf(route: ActiveRoute): ActiveRoute {
  if (route.name !== 'Main' && route.name !== 'Auth') return route;
  const { screen, params } = (route.params ?? {}) as { screen?: string; params?: object };
  return { name: screen ?? (route.name === 'Main' ? 'Home' : 'Login'), params };
}

/** `main` is the layout's route, used while no page is rendered yet. */
export function currentRoute(active: ActiveRoute | undefined, main: ActiveRoute): ActiveRoute {
  const { name, params } = pageOf(active ?? main);
  return { name: normalizeRouteName(name) ?? 'Home', params };
}
