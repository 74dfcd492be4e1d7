import {
  CommonActions,
  type NavigationProp,
  type ParamListBase,
  type StackNavigationState,
} from '@react-navigation/native';
import type { RootRoutes } from '../navigation';

/**
 * Draws a page that covers the window before it is opened, unseen. Whoever opens a page of that name next gets this one.
 * Gives the way to drop it, which does nothing once the page is open.
 */
export function preparePage<Name extends keyof RootRoutes>(
  root: NavigationProp<ParamListBase>,
  name: Name,
  params: RootRoutes[Name],
): () => void {
  const prepared = () => (root.getState() as StackNavigationState<ParamListBase>).preloadedRoutes;
  root.dispatch(CommonActions.preload(name, params));
  const key = prepared().findLast((route) => route.name === name)?.key;
  return () => {
    if (!prepared().some((route) => route.key === key)) return;
    const preloadedRoutes = prepared().filter((route) => route.key !== key);
    root.dispatch(CommonActions.reset({ ...root.getState(), preloadedRoutes } as never));
  };
}
