import { type CompositeNavigationProp, type NavigatorScreenParams, useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import type { Parameter, RouteName, RouteNameAt, routeTable } from './routeTable';
import type { PageNavigation } from './screen/pagesNavigator';

// Types of screens, derived from the route table.

type Rows = typeof routeTable;
type ValueOf<Of> = Of extends Parameter<infer Value> ? Value : never;
type Needed<Params> = {
  [Key in keyof Params]: Params[Key] extends Parameter<unknown, true> ? Key : never;
}[keyof Params];

type Values<Params> = { [Key in Needed<Params>]: ValueOf<Params[Key]> } & {
  [Key in Exclude<keyof Params, Needed<Params>>]?: ValueOf<Params[Key]>;
};

export type RouteParams<Name extends RouteName> = Rows[Name] extends { params: infer Params }
  ? [Needed<Params>] extends [never]
    ? { [Key in keyof Values<Params>]: Values<Params>[Key] } | undefined
    : { [Key in keyof Values<Params>]: Values<Params>[Key] }
  : undefined;

type ParamsAt<Names extends RouteName> = { [Name in Names]: RouteParams<Name> };

export type MainRoutes = ParamsAt<RouteNameAt<'main'>>;
export type AuthRoutes = ParamsAt<RouteNameAt<'auth'>>;
export type RootRoutes = ParamsAt<RouteNameAt<'signedIn' | 'always'>> & {
  Main: NavigatorScreenParams<MainRoutes> | undefined;
  Auth: NavigatorScreenParams<AuthRoutes> | undefined;
  NotFound: undefined;
};

/** For example `navigate('Lesson', …)` or `navigate('Main', { screen: 'Home' })`. */
export type AppNavigation = NativeStackNavigationProp<RootRoutes>;

export const useAppNavigation = () => useNavigation<AppNavigation>();

type NavigationOf<Name extends RouteName> = Name extends keyof MainRoutes
  ? CompositeNavigationProp<PageNavigation<MainRoutes, Name>, AppNavigation>
  : Name extends keyof AuthRoutes
    ? CompositeNavigationProp<NativeStackNavigationProp<AuthRoutes, Name>, AppNavigation>
    : Name extends keyof RootRoutes
      ? NativeStackNavigationProp<RootRoutes, Name>
      : never;

/** For example `function PackDetail({ route, navigation }: RouteProps<'CoursePacksDetail'>)`. */
export type RouteProps<Name extends RouteName> = {
  navigation: NavigationOf<Name>;
  route: { key: string; name: Name; params: RouteParams<Name> };
};
