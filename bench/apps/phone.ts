/**
 * Builds the globals that a phone's native side would offer, so that a bundle can start without a
 * phone. Proxies answer for whatever is not listed with a function that does nothing, while the
 * tables hold the modules that must return something. Text that the bundle puts into a view node
 * goes to `onText`. The bundle has to run with `globals` in place before `run` is called, because
 * it registers there the `AppRegistry` that `run` starts.
 */
type Values = Record<string, unknown>;

const nothing = () => undefined;

/** Any function is there and does nothing, but for those given. */
const standIn = (own: Values = {}, target: object = {}): object =>
  new Proxy(target, {
    get(_, name, self) {
      // With a `then` that never calls back, a module that is awaited would pass for a promise and
      // the await would never end. Names that the target has itself win over those in `own`.
      if (typeof name === 'symbol' || name === 'then' || name in target) return Reflect.get(target, name, self);
      return name in own ? own[name] : nothing;
    },
  });

const size = { width: 1080, height: 2340, scale: 3, fontScale: 1, densityDpi: 480 };
/**
 * The same screen as `size`, divided by its scale: 1080 / 3 = 360 and 2340 / 3 = 780. The two have
 * to change together.
 */
const frame = { x: 0, y: 0, width: 360, height: 780 };

/** What modules say at their start. The others say nothing. */
const nativeModules: Record<string, Values> = {
  DeviceInfo: { getConstants: () => ({ Dimensions: { windowPhysicalPixels: size, screenPhysicalPixels: size } }) },
  NativeMicrotasksCxx: { queueMicrotask },
  PlatformConstants: { getConstants: () => ({ Version: 34, reactNativeVersion: { major: 0, minor: 88, patch: 2 } }) },
  RNCNetInfo: { getCurrentState: async () => ({ type: 'wifi', isConnected: true, isInternetReachable: true, details: {} }) },
  RNCSafeAreaContext: { getConstants: () => ({ initialWindowMetrics: { insets: { top: 24, right: 0, bottom: 0, left: 0 }, frame } }) },
  RNGestureHandlerModule: { installUIRuntimeBindings: () => true },
  SourceCode: { getConstants: () => ({ scriptURL: 'file:///index.bundle' }) },
};
const expoModules: Record<string, Values> = {
  ExpoLocalization: {
    getLocales: () => [{ languageTag: 'en-GB', languageCode: 'en', regionCode: 'GB' }],
    getCalendars: () => [{ timeZone: 'Europe/London' }],
  },
  ExponentConstants: { manifest: '{"name":"Zelvio","slug":"zelvio"}', executionEnvironment: 'bare' },
};
/** What only development builds and other apps have. */
const absent = /^EXDev|^Expo(?:Go|Updates|Observe|AppMetrics)$/;

class EventEmitter {
  addListener = () => ({ remove() {} });
  removeListener() {}
  removeAllListeners() {}
  emit() {}
  listenerCount = () => 0;
}
class SharedObject extends EventEmitter {
  release() {}
}
// A method that the classes lack is found here, one step further up, and does nothing. `in` still
// denies such a name, so `standIn` goes on to look for it in `own`.
Object.setPrototypeOf(EventEmitter.prototype, standIn());

type Phone = {
  /** The names that the bundle finds on a phone. */
  globals: Values;
  /** The app's root, once the bundle has run. */
  run: () => void;
};

/** Enough of a phone's native side for the app's bundle to start, and to draw its first screen into `onText`. */
export function createPhone(onText: (text: string) => void): Phone {
  const callable: Record<string, () => { runApplication: (name: string, parameters: object) => void }> = {};
  // The listed values are spread last, so that their `getConstants` replaces the empty one.
  const findModule = (name: string) => (absent.test(name) ? null : standIn({ getConstants: () => ({}), ...nativeModules[name] }));
  const views = {
    createNode(_tag: number, _name: string, _root: number, props: { text?: string } | null) {
      // A text is told once, when its node is made. The clones below tell nothing.
      if (props?.text) onText(props.text);
      return {};
    },
    createChildSet: () => [],
    cloneNode: (node: object) => ({ ...node }),
    cloneNodeWithNewChildren: (node: object) => ({ ...node }),
    cloneNodeWithNewProps: (node: object) => ({ ...node }),
    cloneNodeWithNewChildrenAndProps: (node: object) => ({ ...node }),
    unstable_getCurrentEventPriority: () => 16,
  };
  // Every name on the worklets' proxy leads to this one function, so that each call there returns
  // an object and not `undefined`.
  const worklets = { createSerializable: () => ({}) };
  const known = new Map<string, object>();
  const findExpoModule = (_: object, name: string | symbol) => {
    if (typeof name === 'symbol' || absent.test(name)) return undefined;
    // Classes of native objects are members of their modules.
    const classes = new Proxy(expoModules[name] ?? {}, {
      // `standIn` asks with `in` before it reads, so this decides what counts as a class:
      // `ImageRef` does, `getItem` does not, and neither does `URL`, whose second letter is a
      // capital.
      has: (own, member) => member in own || /^[A-Z][a-z]/.test(String(member)),
      get: (own, member) => own[String(member)] ?? class extends SharedObject {},
    });
    // Kept by name, so that a module that is looked up twice is the same object.
    if (!known.has(name)) known.set(name, standIn(classes, new SharedObject()));
    return known.get(name);
  };
  return {
    globals: {
      ...{
        console,
        setTimeout,
        clearTimeout,
        setInterval,
        clearInterval,
        setImmediate,
        queueMicrotask,
        atob,
        btoa,
        TextEncoder,
        TextDecoder,
      },
      // About one frame at 60 a second. `draw` gets no timestamp.
      requestAnimationFrame: (draw: () => void) => setTimeout(draw, 16),
      cancelAnimationFrame: clearTimeout,
      // Wrapped, because `now` fails when it is called without `performance` before it.
      nativePerformanceNow: () => performance.now(),
      nativeLoggingHook: nothing,
      RN$Bridgeless: true,
      // What arrives is a loader, not the module. It first runs when `run` calls it.
      RN$registerCallableModule: (name: string, load: (typeof callable)[string]) => void (callable[name] = load),
      nativeFabricUIManager: standIn(views),
      nativeModuleProxy: new Proxy({}, { get: (_, name) => (typeof name === 'string' ? findModule(name) : undefined) }),
      expo: {
        ...{ EventEmitter, SharedObject, SharedRef: SharedObject, NativeModule: SharedObject, getViewConfig: () => null },
        uuidv4: () => crypto.randomUUID(),
        modules: new Proxy({}, { get: findExpoModule }),
      },
      __workletsModuleProxy: new Proxy({}, { get: () => worklets.createSerializable }),
      __reanimatedModuleProxy: standIn(),
    },
    // `registerRootComponent` registers the app under the name `main`. Without a registered
    // `AppRegistry` this throws.
    run: () => callable.AppRegistry!().runApplication('main', { rootTag: 1, initialProps: {}, fabric: true }),
  };
}
