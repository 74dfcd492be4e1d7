// The guide is opened over a page whose picker has to come back once it is left.

type Listener = (now: number) => void;

/** By route key; only keys that somebody listens for. A map: a link can name any key. */
const listeners = new Map<string, Set<Listener>>();

/** Gives a function that stops listening. */
export function subscribePracticeGuideReturn(routeKey: string, listener: Listener): () => void {
  if (!routeKey || typeof listener !== 'function') return () => {};
  const ofKey = listeners.get(routeKey) ?? new Set();
  listeners.set(routeKey, ofKey.add(listener));
  let isOver = false;
  return () => {
    if (isOver) return;
    isOver = true;
    ofKey.delete(listener);
    if (!ofKey.size && listeners.get(routeKey) === ofKey) listeners.delete(routeKey);
  };
}

export function emitPracticeGuideReturn(routeKey: string | undefined): void {
  const ofKey = routeKey ? listeners.get(routeKey) : undefined;
  if (!ofKey) return;
  const now = Date.now();
  for (const listener of ofKey) listener(now);
}
