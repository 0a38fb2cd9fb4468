// What Expo's native classes are made of.

type Listener = (...args: unknown[]) => void;

// Native objects needn't have gone through a constructor.
const listeners = new WeakMap<object, Map<string, Set<Listener>>>();
function getListeners(emitter: object, name: string): Set<Listener> {
  const own = listeners.get(emitter) ?? new Map<string, Set<Listener>>();
  listeners.set(emitter, own);
  if (!own.has(name)) own.set(name, new Set());
  return own.get(name)!;
}

export class EventEmitter {
  addListener(name: string, listener: Listener) {
    getListeners(this, name).add(listener);
    return { remove: () => getListeners(this, name).delete(listener) };
  }
  removeListener(name: string, listener: Listener) {
    getListeners(this, name).delete(listener);
  }
  removeAllListeners(name: string) {
    getListeners(this, name).clear();
  }
  emit(name: string, ...args: unknown[]) {
    getListeners(this, name).forEach((listener) => listener(...args));
  }
  listenerCount(name: string) {
    return getListeners(this, name).size;
  }
}

export class SharedObject extends EventEmitter {
  release() {}
}
