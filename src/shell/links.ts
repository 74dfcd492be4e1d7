import type { NavigationState, PartialState } from '@react-navigation/native';
import { type RouteEntry, type RouteName, routeEntry, routeTable } from '@/app/routeTable';
import { compareTexts, toText } from '@/app/values/values';
import { getActiveRoute, pageOf } from './currentRoute';

// Turns links into routes and routes into addresses, by the paths and parameters in the route table.

export type Place = { name: RouteName; params?: Record<string, unknown> };

type State = PartialState<NavigationState>;

/** Splits a path such as "knowledgebase/:articleId", in which ":articleId" is a parameter. */
const partsOf = (path: string): string[] => path.split('/').filter(Boolean);
const isParameter = (part: string) => part.startsWith(':');

/** Paths with a fixed word come before those with a parameter in the same place. */
const generality = (parts: readonly string[]) => parts.map((part) => Number(isParameter(part))).join('');

const PATHS = (Object.keys(routeTable) as RouteName[])
  .flatMap((name) => {
    const { path } = routeEntry(name);
    return path === undefined ? [] : [{ name, parts: partsOf(path) }];
  })
  .sort((one, other) => compareTexts(generality(one.parts), generality(other.parts)));

/** Undefined for a text with an invalid percent encoding. */
function decode(text: string): string | undefined {
  try {
    return decodeURIComponent(text);
  } catch {
    return undefined;
  }
}

function readQuery(query: string): Map<string, string | undefined> {
  const pairs = query.split('&').map((pair): [string, string | undefined] => {
    const [key = '', ...value] = pair.replaceAll('+', ' ').split('=');
    return [decode(key) ?? '', decode(value.join('='))];
  });
  return new Map(pairs);
}

/** Null if a needed parameter is missing. */
function readParams({ params = {} }: RouteEntry, given: Map<string, string | undefined>): Place['params'] | null {
  const values: Record<string, unknown> = {};
  for (const [key, { needed, fromLink }] of Object.entries(params)) {
    const text = given.get(key);
    const value = text === undefined ? undefined : fromLink?.(text);
    if (value !== undefined) values[key] = value;
    else if (needed) return null;
  }
  return Object.keys(values).length ? values : undefined;
}

/** Null for a link that matches no page. */
export function routeOfLink(link: string): Place | null {
  const [address = '', ...queries] = (link.split('#')[0] ?? '').split('?');
  const segments = partsOf(address);
  const match = PATHS.find(
    ({ parts }) =>
      parts.length === segments.length && parts.every((part, index) => isParameter(part) || part === segments[index]),
  );
  if (!match) return null;
  const given = readQuery(queries.join('?')); // a title may have a question mark
  match.parts.forEach((part, index) => {
    if (isParameter(part)) given.set(part.slice(1), decode(segments[index] ?? ''));
  });
  const params = readParams(routeEntry(match.name), given);
  return params === null ? null : { name: match.name, params };
}

const NAVIGATORS: Partial<Record<RouteEntry['place'], string>> = { main: 'Main', auth: 'Auth' };

/** Undefined for a link without a path, which opens the app's first page. */
export function getStateFromPath(link: string): State | undefined {
  if (!partsOf(link.split(/[?#]/)[0] ?? '').length) return undefined;
  const place = routeOfLink(link);
  if (!place) return { routes: [{ name: 'NotFound' }] };
  // A dialog opens over the home page.
  if (routeEntry(place.name).place === 'overlay') return getStateFor({ name: 'Home', params: { overlay: place.name } });
  return getStateFor(place);
}

function getStateFor(place: Place): State {
  const navigator = NAVIGATORS[routeEntry(place.name).place];
  return { routes: [navigator ? { name: navigator, state: { routes: [place] } } : place] };
}

/** "/" for a page without an address. */
export function pathOf({ name, params = {} }: Place): string {
  if (name === 'Home' && params.overlay) return pathOf({ name: params.overlay as RouteName });
  const { path, params: known = {} } = routeEntry(name);
  if (path === undefined) return '/';
  const texts = new Map(
    Object.entries(known).flatMap(([key, { fromLink }]): [string, string][] => {
      const text = fromLink ? String(params[key] ?? '') : '';
      return text ? [[key, encodeURIComponent(text)]] : [];
    }),
  );
  const segments = partsOf(path).map((part) => {
    if (!isParameter(part)) return part;
    const text = texts.get(part.slice(1));
    texts.delete(part.slice(1));
    return text;
  });
  if (segments.includes(undefined)) return '/';
  const query = [...texts].map((pair) => pair.join('=')).join('&');
  return `/${segments.join('/')}${query && `?${query}`}`;
}

/** The address that the browser shows for the page in front. */
export function getPathFromState(state: NavigationState | State): string {
  const route = getActiveRoute(state);
  const page = route && pageOf(route);
  return page && Object.hasOwn(routeTable, page.name) ? pathOf(page as Place) : '/';
}

/** The beginnings of links that open the app: its own scheme, its site, and development servers. */
export function linkPrefixes(webOrigin: string, isDevelopment: boolean): string[] {
  const development = isDevelopment ? ['http://localhost:8081', 'http://localhost:8083'] : [];
  return ['lexivo://', ...development, ...(toText(webOrigin) ? [webOrigin] : [])];
}
