// Base classes of Expo's packages, which a real phone has in C++.

type Listener = (...details: unknown[]) => void;

export class EventEmitter {
  #listeners = new Map<string, Set<Listener>>();
  addListener(event: string, listener: Listener) {
    const listeners = this.#listeners.get(event) ?? new Set();
    this.#listeners.set(event, listeners);
    // A set keeps a listener once, however often it is added for the event.
    listeners.add(listener);
    return { remove: () => void listeners.delete(listener) };
  }
  removeListener(event: string, listener: Listener) {
    this.#listeners.get(event)?.delete(listener);
  }
  removeAllListeners(event: string) {
    this.#listeners.delete(event);
  }
  emit(event: string, ...details: unknown[]) {
    // Goes through a copy, so listeners that come or go during the event don't change who gets it.
    // An event without listeners gives an empty set.
    new Set(this.#listeners.get(event)).forEach((listener) => listener(...details));
  }
  listenerCount(event: string) {
    return this.#listeners.get(event)?.size ?? 0;
  }
}
/**
 * Nothing native is held here, so releasing has nothing to do.
 */
export class SharedObject extends EventEmitter {
  release() {}
}
export class SharedRef extends SharedObject {}
export class NativeModule extends EventEmitter {}
