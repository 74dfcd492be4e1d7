/*
 * Preloads a page in the root stack and returns a function that takes it out again, found by the
 * key of its route.
 */
import {
  CommonActions,
  type NavigationProp,
  type ParamListBase,
  type StackNavigationState,
} from '@react-navigation/native';
import type { RootRoutes } from '../navigation';

/** Renders a page ahead, unseen, so that it opens at once. */
export function preparePage<Name extends keyof RootRoutes>(
  root: NavigationProp<ParamListBase>,
  name: Name,
  params: RootRoutes[Name],
): () => void {
  const prepared = () => (root.getState() as StackNavigationState<ParamListBase>).preloadedRoutes;
  root.dispatch(CommonActions.preload(name, params));
  // The newest route of this name is the last one.
  const key = prepared().findLast((route) => route.name === name)?.key;
  return () => {
    // A page no longer in the list needs no reset.
    if (!prepared().some((route) => route.key === key)) return;
    const preloadedRoutes = prepared().filter((route) => route.key !== key);
    root.dispatch(CommonActions.reset({ ...root.getState(), preloadedRoutes } as never));
  };
}
