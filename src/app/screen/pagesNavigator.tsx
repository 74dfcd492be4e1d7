import {
  createNavigatorFactory,
  type DefaultNavigatorOptions,
  type NavigationProp,
  type ParamListBase,
  type TabNavigationState,
  TabRouter,
  type TabRouterOptions,
  type TypedNavigator,
  useNavigationBuilder,
} from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { hasBackKey } from '@/platform/back';
import { closeKeyboard } from '@/platform/keyboard';
import { type RouteName, routeEntry } from '../routeTable';

// Replaces React Navigation's own tabs, which run an animation in every hidden page.

type Nothing = Record<never, never>;
type PageOptions = { title?: string };

export type PageNavigation<Routes extends ParamListBase, Name extends keyof Routes> = NavigationProp<
  Routes,
  Name,
  undefined,
  TabNavigationState<Routes>
>;

type PagesProps = DefaultNavigatorOptions<
  ParamListBase,
  undefined,
  TabNavigationState<ParamListBase>,
  PageOptions,
  Nothing,
  unknown
>;

type PagesState = TabNavigationState<ParamListBase>;

/** After a link has opened a page, Android's back key leads home instead of closing the app. */
function withPagesBelow(state: PagesState): PagesState {
  const shown = state.routes[state.index];
  if (!shown || state.history.length > 1) return state;
  const below = [state.routeNames[0], routeEntry(shown.name as RouteName).under];
  const pages = state.routes.filter(({ name }) => name !== shown.name && below.includes(name));
  return { ...state, history: [...pages.map(({ key }) => ({ type: 'route' as const, key })), ...state.history] };
}

/** Removes pages that the learner has left, or Android's back key would lead there again. */
function withPagesLeft(state: PagesState, visited: PagesState['history']): PagesState {
  const shown = state.history.slice(-1);
  const before = visited.findLastIndex(({ key }) => key === shown[0]?.key);
  return { ...state, history: [...visited.slice(0, before), ...shown] };
}

/** Android's back key leads to each visited page once, a browser's back button to every visit. */
function PagesRouter(options: TabRouterOptions): ReturnType<typeof TabRouter> {
  const router = TabRouter({ ...options, backBehavior: hasBackKey ? 'history' : 'fullHistory' });
  return {
    ...router,
    getStateForAction(state, action, config) {
      const next = router.getStateForAction(state, action, config);
      const isReturn = next?.stale === false && action.type === 'NAVIGATE' && action.payload.pop;
      return isReturn ? withPagesLeft(next, state.history) : next;
    },
    getRehydratedState(state, config) {
      const whole = router.getRehydratedState(state, config);
      return state.stale !== false && hasBackKey ? withPagesBelow(whole) : whole;
    },
  };
}

/** Whether the page has all parameters that it needs. Going back in a browser can remove those of a hidden page. */
function hasAllNeeded({ name, params = {} }: PagesState['routes'][number]): boolean {
  const known = Object.entries(routeEntry(name as RouteName).params ?? {});
  return known.every(([key, { needed }]) => !needed || key in params);
}

function Pages(props: PagesProps) {
  const { state, descriptors, render } = useNavigationBuilder(PagesRouter, props);
  const shown = state.routes[state.index]?.key ?? '';
  const [visited, setVisited] = useState([shown]);
  if (!visited.includes(shown)) setVisited([...visited, shown]);
  useLayoutEffect(closeKeyboard, [shown]);
  const drawn = state.routes.filter((route) => visited.includes(route.key) && hasAllNeeded(route));
  return render(
    <View style={styles.pages}>
      {drawn.map(({ key }) => (
        <View
          key={key}
          aria-hidden={key !== shown}
          collapsable={false}
          style={[StyleSheet.absoluteFill, key !== shown && styles.away]}
        >
          {descriptors[key]?.render()}
        </View>
      ))}
    </View>,
  );
}

export const createPagesNavigator = <Routes extends ParamListBase>(): TypedNavigator<{
  ParamList: Routes;
  NavigatorID: undefined;
  State: TabNavigationState<Routes>;
  ScreenOptions: PageOptions;
  EventMap: Nothing;
  NavigationList: { [Name in keyof Routes]: PageNavigation<Routes, Name> };
  Navigator: typeof Pages;
}> => createNavigatorFactory(Pages)();

const styles = StyleSheet.create({ pages: { flex: 1, overflow: 'hidden' }, away: { display: 'none' } });
