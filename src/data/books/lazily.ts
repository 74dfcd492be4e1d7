type Members<State> = { [Name in keyof State]?: (state: State) => State[Name] };

/**
 * Gives a store's state members that are worked out when somebody reads them. They aren't copied along: whoever makes a
 * new state adds them again.
 */
export function lazily<State extends object>(members: Members<State>, state: State): State {
  for (const [name, work] of Object.entries(members) as [string, (state: State) => unknown][])
    Object.defineProperty(state, name, { configurable: true, enumerable: false, get: () => work(state) });
  return state;
}
