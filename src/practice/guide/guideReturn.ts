// Tells a page that the guide was closed, so that the page reopens the mode picker.

type Listener = (now: number) => void;

/** A `Map`, since a link can bring any route key, even "__proto__". */
const listeners = new Map<string, Set<Listener>>();

/** Returns a function that stops listening. */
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
