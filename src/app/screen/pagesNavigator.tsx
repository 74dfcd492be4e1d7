import {
  createNavigatorFactory,
  type DefaultNavigatorOptions,
  type NavigationProp,
  type ParamListBase,
  type TabNavigationState,
  TabRouter,
  type TypedNavigator,
  useNavigationBuilder,
} from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

// Pages of which one shows at a time: each is made at its first visit and kept from then on, and the way back leads
// through those visited. (The library's tabs would run an animation for each of the pages at every change, unseen.)

type Nothing = Record<never, never>;

/** What a page can do with its navigator. */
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
  Nothing,
  Nothing,
  unknown
>;

function Pages(props: PagesProps) {
  const { state, descriptors, render } = useNavigationBuilder(TabRouter, { ...props, backBehavior: 'history' });
  const shown = state.routes[state.index]?.key ?? '';
  const [visited, setVisited] = useState([shown]);
  if (!visited.includes(shown)) setVisited([...visited, shown]);
  return render(
    <View style={styles.pages}>
      {visited.map((key) => (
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
  ScreenOptions: Nothing;
  EventMap: Nothing;
  NavigationList: { [Name in keyof Routes]: PageNavigation<Routes, Name> };
  Navigator: typeof Pages;
}> => createNavigatorFactory(Pages)();

const styles = StyleSheet.create({ pages: { flex: 1, overflow: 'hidden' }, away: { display: 'none' } });
