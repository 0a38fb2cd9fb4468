import { webcrypto } from 'node:crypto';
import { type Script, createContext, runInContext } from 'node:vm';
import { findWorkletFaults } from './faults';
import { KEYBOARD, SCREEN, type View, findTouched } from './layout';
import { readViewConfigs } from './nativeDeclarations';
import { type Modules, type System, createNativeModules, isTold } from './nativeModules';
import { EventEmitter, SharedObject } from './nativeObjects';
import { createScreen } from './screen';
import type { Kept, Realm } from './storage';

type Callable = Record<
  string,
  () => { emit: (name: string, data: unknown) => void; runApplication: (name: string, about: object) => void }
>;

/** What only development builds and other apps have. */
const absent =
  /^EXDev|^Expo(?:Go|Updates|Observe|AppMetrics)$|^Zelvio(?!Phone$)|^ZELV|IntersectionObserver|MutationObserver|ViewTransition|NativeDebugger|^DevSettings|^DevMenu|^RedBox|^ExpoModulesCoreJSLogger$/;

const viewConfigs = readViewConfigs();

const describe = (value: unknown): string => {
  if (value instanceof Object && 'stack' in value) return String(value.stack);
  return typeof value === 'string' ? value : (JSON.stringify(value) ?? String(value)).slice(0, 300);
};

/** Node's errors come from another engine: the app knows them for errors all the same. */
const prepareRealm = `
  const isInstance = Function.prototype[Symbol.hasInstance];
  const value = function (it) {
    return isInstance.call(this, it) || (this === Error && Object.prototype.toString.call(it) === '[object Error]');
  };
  Object.defineProperty(Error, Symbol.hasInstance, { value });
  ({ toBytes: (buffer) => Uint8Array.from(buffer), Error });`;

export type Phone = ReturnType<typeof createPhone>;
type Options = { system: System; port?: number; kept?: Kept; onFault: (text: string) => void };

/** A phone without a phone: runs the app's bundle in an engine of its own, shows its views, and has fingers to press them with. */
export function createPhone({ system, port = 4010, kept = { disk: new Map(), keychain: new Map() }, onFault }: Options) {
  const told = new Set<string>();
  let isOver = false;
  const fault = (text: string) => {
    if (!isOver && !told.has(text)) onFault(text);
    told.add(text);
  };

  /** Answers whatever is asked of it with nothing, and says so; `own` has the real answers. */
  const standIn = (label: string, own: object = {}, target: object = {}): object =>
    new Proxy(target, {
      get(_, name, self) {
        if (typeof name === 'symbol' || name === 'then') return Reflect.get(target, name, self) as unknown;
        for (const known of [own, target]) if (name in known) return Reflect.get(known, name) as unknown;
        return (...args: unknown[]) =>
          isTold(`${label}.${name}`) ? undefined : fault(`nobody answers ${label}.${name}(${args.map(describe).join(', ')})`);
      },
    });

  const callable: Callable = {};
  const emit = (name: string, data: unknown) => isOver || callable.RCTDeviceEventEmitter?.().emit(name, data);
  let followKeyboard: (event: { height: number }) => void = () => {};
  let keyboard = 0;
  const setKeyboard = (height: number) => {
    if (keyboard === height) return;
    keyboard = height;
    followKeyboard({ height });
    const endCoordinates = { height, width: SCREEN.width, screenX: 0, screenY: SCREEN.height - height };
    emit(height > 0 ? 'keyboardDidShow' : 'keyboardDidHide', { duration: 0, easing: 'keyboard', endCoordinates });
  };
  let focused: View | undefined;
  const focus = (view: View) => {
    if (focused?.tag === view.tag) return;
    if (focused) blur(focused);
    focused = view;
    if (view.props.showSoftInputOnFocus !== false) setKeyboard(KEYBOARD);
    setTimeout(() => screen.send(view, 'topFocus'));
  };
  const blur = (view: View) => {
    if (focused?.tag === view.tag) focused = undefined;
    setTimeout(() => {
      if (!focused) setKeyboard(0);
      screen.send(view, 'topBlur');
    });
  };
  const screen = createScreen({ system, fault, onFocus: focus, onBlur: blur });

  /** What is due after the app has ended isn't done any more. */
  const unlessOver =
    (wait: (run: () => void, time?: number) => unknown) =>
    (run: (...args: unknown[]) => void, time?: number, ...args: unknown[]) =>
      wait(() => isOver || run(...args), time);
  const known = new Map<string, object>();
  const find = (name: string, create: () => object): object => {
    if (!known.has(name)) known.set(name, create());
    return known.get(name)!;
  };
  let modules: { reactNative: Modules; expo: Modules; end: () => void };
  const findModule = (_: object, name: string | symbol) =>
    typeof name === 'symbol' || absent.test(name)
      ? null
      : find(name, () => standIn(name, { getConstants: () => ({}), addListener() {}, removeListeners() {}, ...modules.reactNative[name] }));
  const findExpoModule = (_: object, name: string | symbol) => {
    if (typeof name === 'symbol' || absent.test(name)) return undefined;
    return find(`expo:${name}`, () => {
      const own = modules.expo[name] ?? {};
      // Classes of native objects are members of their modules.
      const members = new Proxy(own, {
        has: (_own, member) => member in own || /^[A-Z][a-z]/.test(String(member)),
        get: (_own, member) =>
          (own[String(member)] ??= class extends SharedObject {
            constructor() {
              super();
              return standIn(`${String(name)}.${String(member)}`, {}, this) as this;
            }
          }),
      });
      return standIn(name, members, new SharedObject());
    });
  };
  const worklets = { createSerializable: () => ({}) };
  const globals = {
    ...{ clearTimeout, clearInterval, clearImmediate, queueMicrotask, atob, btoa, TextEncoder, TextDecoder },
    setTimeout: unlessOver(setTimeout),
    setInterval: unlessOver(setInterval),
    setImmediate: unlessOver(setImmediate),
    requestAnimationFrame: (draw: (time: number) => void) => setTimeout(() => isOver || draw(performance.now()), 16),
    cancelAnimationFrame: clearTimeout,
    console: { ...console, log() {}, info() {}, warn() {}, debug() {}, error: (...args: unknown[]) => fault(args.map(describe).join(' ')) },
    // Lets the animation library animate in this engine, as in its own tests.
    jest: {},
    checkWorklet(worklet: object) {
      for (const text of findWorkletFaults(worklet)) fault(text);
    },
    followKeyboard: (follow: typeof followKeyboard) => void (followKeyboard = follow),
    subtleCrypto: webcrypto.subtle,
    nativePerformanceNow: () => performance.now(),
    nativeLoggingHook() {},
    RN$Bridgeless: true,
    // As Hermes has them: else React Native brings its own, which an async function doesn't return.
    HermesInternal: { hasPromise: () => true },
    RN$registerCallableModule: (name: string, load: Callable[string]) => void (callable[name] = load),
    // For views that know the old way only.
    RN$LegacyInterop_UIManager_getConstants: () => ({ RNCMaskedView: { NativeProps: {}, Commands: {}, Constants: {} } }),
    nativeFabricUIManager: standIn('views', screen.manager),
    nativeModuleProxy: new Proxy({}, { get: findModule }),
    expo: {
      ...{ EventEmitter, SharedObject, SharedRef: SharedObject, NativeModule: SharedObject },
      getViewConfig: (name: string) => viewConfigs[name] ?? fault(`there is no native view ${name}`),
      uuidv4: () => crypto.randomUUID(),
      modules: new Proxy({}, { get: findExpoModule }),
    },
    __workletsModuleProxy: new Proxy({}, { get: () => worklets.createSerializable }),
    __reanimatedModuleProxy: standIn('reanimated'),
  };
  const context = createContext(globals);
  const realm = runInContext(prepareRealm, context) as Realm;
  modules = createNativeModules({ system, port, kept, realm, emit, fault });
  modules.reactNative.NativeDOMCxx = screen.dom;

  /** What a finger in its middle touches, if that is the view or a part of it. */
  const reach = (wanted: View): { view: View; x: number; y: number; width: number; height: number } | undefined => {
    const { pageX, pageY, width, height } = screen.getFrame(wanted);
    const [x, y] = [pageX + width / 2, pageY + height / 2];
    const touched = findTouched(screen.drawn, screen.getFrames(), { x, y });
    const view = touched.at(-1);
    const contains = (outer: View, inner: View) => screen.getAll(outer).some(({ tag }) => tag === inner.tag);
    const isReached =
      view && (touched.some(({ tag }) => tag === wanted.tag) || (view.props.pointerEvents === 'box-only' && contains(view, wanted)));
    return isReached ? { view, x, y, width, height } : undefined;
  };
  const press = async (wanted: View): Promise<void> => {
    const reached = reach(wanted);
    if (!reached) throw new Error('Something lies above it');
    const { view, x, y, width, height } = reached;
    const touch = { identifier: 0, target: view.tag, pageX: x, pageY: y, locationX: width / 2, locationY: height / 2, force: 1 };
    const send = (type: string, touches: object[]) =>
      screen.send(view, type, { ...touch, timestamp: performance.now(), touches, changedTouches: [touch], targetSurface: 1 });
    send('topTouchStart', [touch]);
    await new Promise((resolve) => setTimeout(resolve, 60));
    send('topTouchEnd', []);
  };
  let edits = 0;
  return {
    ...screen,
    system,
    kept,
    globals,
    press,
    isInReach: (view: View) => reach(view) !== undefined,
    /** What a finger meets in the middle of that view, and what it lies in. */
    describeTouched(view: View) {
      const { pageX, pageY, width, height } = screen.getFrame(view);
      const touched = findTouched(screen.drawn, screen.getFrames(), { x: pageX + width / 2, y: pageY + height / 2 });
      return touched
        .map(({ name, props }) => `${name}#${String(props.testID ?? '')}`)
        .slice(-5)
        .join(' > ');
    },
    focus,
    hideKeyboard: () => focused && blur(focused),
    getKeyboard: () => keyboard,
    getFocused: () => focused,
    type: (view: View, text: string) => screen.send(view, 'topChange', { text, eventCount: ++edits }),
    emit,
    run(bundle: Script) {
      bundle.runInContext(context);
      callable.AppRegistry!().runApplication('main', { rootTag: 1, initialProps: {}, fabric: true });
    },
    end() {
      isOver = true;
      modules.end();
    },
  };
}
