/*
 * Wraps a zustand state creator so that chosen members are computed when read. It replaces
 * `api.setState`, so changes from inside and outside the store take the same path.
 */
import type { StateCreator } from 'zustand';

type Members<State> = { [Name in keyof State]?: (state: State) => State[Name] };

/** Spreading a state loses its getters, so they are added again after each change. */
export const withLazyMembers =
  <State extends object>(members: Members<State>, createState: StateCreator<State>): StateCreator<State> =>
  (_set, get, api) => {
    const replace = api.setState;

    function withMembers(state: State): State {
      // Not enumerable, so spreading a state skips the getter and does not run `work`.
      for (const [name, work] of Object.entries(members) as [string, (state: State) => unknown][])
        Object.defineProperty(state, name, { configurable: true, enumerable: false, get: () => work(state) });
      return state;
    }

    api.setState = (change: Partial<State> | ((state: State) => Partial<State>), isWhole = false) => {
      const changed = typeof change === 'function' ? change(get()) : change;
      // The copy below would be a new object and wake the listeners for nothing.
      if (changed === get()) return;
      // Replaces the whole state, since a merge would lose the getters.
      replace(withMembers({ ...(isWhole ? {} : get()), ...changed } as State), true);
    };
    return withMembers(createState(api.setState, get, api));
  };
