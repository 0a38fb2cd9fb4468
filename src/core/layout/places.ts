import { Keyboard } from 'react-native';
import { type Transaction, createTransaction } from '@/core/analytics/crashReporter';
import { reportError } from '@/core/util/reportError';
import { createAppStore, type Store } from '@/core/util/stores';
import { abandonPresses, answerPresses, getNextMoment, leavePresses } from '@/core/util/unansweredPresses';
import { closeLayer, getLayersInOrder, ROOT_LAYER_ID } from './layers';
import type { LayoutDescriptor } from './layoutModel';
import { type Params, registry } from './registry';
import type { BackEvent, OpenOptions } from './screenProps';

type Animation = 'push' | 'none';

export type ScreenRoute = {
  /** A stack's first route is keyed by its screen; each push is one of its own. */
  key: string;
  screenId: string;
  params: Params;
  /** Shared by its header and its content, wherever they are drawn. */
  context: Store<Params>;
  animation: Animation;
  /** When it was opened, among the customer's presses. */
  moment: number;
  /**
   * Nobody has opened it: it fills a column that would be empty, and goes when there is none. A "page" stays once somebody has touched
   * it, or opened something over it.
   */
  standIn?: 'placeholder' | 'page';
  /** Until it is drawn. */
  trace: Transaction;
  /** With each, whether it is asked too when the whole stack is closed from a screen above. */
  backHandlers: Map<(event: BackEvent) => void, boolean>;
  /** Settles once it has left its stack. */
  hasGone: Promise<void>;
  sayGone: () => void;
};

/** A layout on display, with its screens: first those with a cell of their own, `detachedIds`, then its stack, the top one last. */
export type LayoutRoute = {
  key: string;
  layout: LayoutDescriptor;
  animation: Animation;
  place: Place;
  screens: Store<{ routes: readonly ScreenRoute[]; detachedIds: readonly string[] }>;
};

/** Where layouts are shown: a modal layer, or a main tab. */
export type Place = {
  /** A tab of the next account is another place. */
  key: string;
  layerId: string;
  tabId?: string;
  layouts: Store<{ routes: readonly LayoutRoute[] }>;
};

const places = new Set<Place>();
const listeners = new Set<() => void>();
let getCurrentTabId: () => string | undefined = () => undefined;

export const setCurrentTabSource = (source: typeof getCurrentTabId): void => void (getCurrentTabId = source);

const STACKS = 'They go with their layers and tabs';
let lastKey = 0;

export const createScreenTraceName = (screenId: string, suffix?: string): string =>
  ['layout-manager/open', screenId, ...(suffix ? [suffix] : [])].join('/');

function createScreenRoute(screenId: string, given: Params | undefined, isFirst: boolean, animated = true): ScreenRoute {
  answerPresses();
  const { defaultParams, defaultContext } = registry.getScreen(screenId) ?? {};
  const params = { ...(typeof defaultParams === 'function' ? defaultParams() : defaultParams), ...given };
  const id = `${screenId}-${++lastKey}`;
  let sayGone = () => {};
  const hasGone = new Promise<void>((resolve) => (sayGone = resolve));
  return {
    key: isFirst ? screenId : id,
    screenId,
    params,
    context: createAppStore('It goes with its screen', () => ({ ...defaultContext?.(params), id, screenId })),
    animation: animated ? 'push' : 'none',
    moment: getNextMoment(),
    trace: createTransaction(createScreenTraceName(screenId)),
    backHandlers: new Map(),
    hasGone,
    sayGone,
  };
}

function createLayoutRoute(place: Place, layout: LayoutDescriptor, params: Params, animation: Animation = 'none'): LayoutRoute {
  const screenId = layout.links.screens[0] as string;
  const routes = [createScreenRoute(screenId, params, true, false)];
  return {
    key: `${layout.id}-${++lastKey}`,
    layout,
    animation,
    place,
    screens: createAppStore(STACKS, () => ({ routes, detachedIds: [] })),
  };
}

export function createPlace(where: { layerId: string; tabId?: string }, layout: LayoutDescriptor, params: Params = {}): Place {
  const place: Place = { ...where, key: `place-${++lastKey}`, layouts: createAppStore(STACKS, () => ({ routes: [] })) };
  place.layouts.setState({ routes: [createLayoutRoute(place, layout, params)] });
  places.add(place);
  if (where.layerId !== ROOT_LAYER_ID) Keyboard.dismiss();
  announce();
  return place;
}

export function removePlace(place: Place): void {
  if (!places.delete(place)) return;
  for (const { screens } of place.layouts.getState().routes) for (const route of screens.getState().routes) route.sayGone();
  announce();
}

function announce(): void {
  for (const listener of [...listeners]) listener();
}

/** Called whenever any screen came on display or left it. */
export function subscribeToOpenScreens(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** In all tabs and modals, or in the one given. */
export const getOpenScreens = (within: Iterable<Place> = places): ScreenRoute[] =>
  [...within].flatMap((place) => place.layouts.getState().routes.flatMap(({ screens }) => screens.getState().routes));

export const getTopLayout = (place: Place): LayoutRoute => place.layouts.getState().routes.at(-1) as LayoutRoute;

/** Those that a customer sees and can use, the topmost first. */
export function getFocusedPlaces(): Place[] {
  const tabId = getCurrentTabId();
  return getLayersInOrder()
    .filter((layer) => layer.isFocused)
    .toReversed()
    .flatMap(({ id }) => [...places].filter((place) => place.layerId === id && (id !== ROOT_LAYER_ID || place.tabId === tabId)));
}

/** Whether or not a loader or an alert lies over it. */
export const getPlaceOnTop = (): Place | undefined =>
  getLayersInOrder()
    .filter((layer) => !layer.isClosing)
    .toReversed()
    .map(({ id }) => [...places].find((place) => place.layerId === id && (id !== ROOT_LAYER_ID || place.tabId === getCurrentTabId())))
    .find((place) => place !== undefined);

function setRoutes({ screens }: LayoutRoute, routes: readonly ScreenRoute[]): void {
  const removed = screens.getState().routes.filter((route) => !routes.some((next) => next.key === route.key));
  screens.setState({ routes });
  for (const route of removed) route.sayGone();
  announce();
}

/** What was typed in stays as it is, but the keyboard doesn't hang over the next screen. */
function dismissKeyboard(screenId: string | undefined): void {
  if (registry.getScreen(screenId ?? '')?.keyboardHandlingEnabled !== false) Keyboard.dismiss();
}

/** Whether there is a column beside a list, in which customers have opened nothing. */
export function hasFreeColumn({ screens }: LayoutRoute): boolean {
  const { routes, detachedIds } = screens.getState();
  return detachedIds.length > 0 && routes.slice(detachedIds.length).every((route) => route.standIn);
}

/** Places the screen in the layout's stack, as the behaviour says, and returns its route. */
export function enterStack(
  target: LayoutRoute,
  screenId: string,
  params: Params | undefined,
  { behaviour = 'push', disableAnimation = false }: Pick<OpenOptions, 'behaviour' | 'disableAnimation'>,
): ScreenRoute {
  dismissKeyboard(screenId);
  const { routes, detachedIds } = target.screens.getState();
  const detached = routes.slice(0, detachedIds.length);
  if (behaviour === 'navigate' || detachedIds.includes(screenId)) {
    const index = routes.findLastIndex((route) => route.screenId === screenId);
    const found = routes[index];
    if (found) {
      answerPresses();
      const returned = { ...found, standIn: undefined, params: { ...found.params, ...params } };
      setRoutes(target, [...routes.slice(0, index), returned, ...(index < detached.length ? routes.slice(index + 1) : [])]);
      return returned;
    }
  }
  const isFilling = behaviour === 'fill';
  const isAlone = behaviour === 'reset' || behaviour === 'replace-all' || isFilling;
  // Opened to stand beside a tab's list, it has no room for that where the window is low, or was turned meanwhile.
  const beneath = detached.length > 0 || target.place.tabId === undefined ? detached : routes.slice(0, 1);
  const isAnimated = !disableAnimation && behaviour !== 'reset' && behaviour !== 'replace' && !isFilling;
  const route: ScreenRoute = { ...createScreenRoute(screenId, params, false, isAnimated), standIn: isFilling ? 'page' : undefined };
  const kept = isAlone
    ? beneath.filter((other) => other.screenId !== screenId)
    : behaviour === 'replace' && routes.length > detached.length
      ? routes.slice(0, -1)
      : routes;
  setRoutes(target, [...kept, route]);
  return route;
}

/**
 * For a stack that follows a list of somebody else's, as a flow's steps: one screen for each entry, the last on top. Those
 * whose entries stay are kept; `id` names the parameter that tells them apart.
 */
export function setStackedScreens(target: LayoutRoute, screenId: string, entries: readonly Params[], id: string): void {
  const { routes } = target.screens.getState();
  const next = entries.map((params, index) => {
    const isPushed = index === entries.length - 1 && routes.some((route) => route.params[id] !== undefined);
    return routes.find((route) => route.params[id] === params[id]) ?? createScreenRoute(screenId, params, false, isPushed);
  });
  if (next.length === routes.length && next.every((route, index) => route === routes[index])) return;
  dismissKeyboard(screenId);
  setRoutes(target, next);
}

function setLayouts(place: Place, routes: readonly LayoutRoute[]): void {
  Keyboard.dismiss();
  const removed = place.layouts.getState().routes.filter((route) => !routes.includes(route));
  place.layouts.setState({ routes });
  for (const { screens } of removed) for (const route of screens.getState().routes) route.sayGone();
  announce();
}

export function pushLayout(
  place: Place,
  layout: LayoutDescriptor,
  params: Params,
  { behaviour = 'push', disableAnimation = false }: Pick<OpenOptions, 'behaviour' | 'disableAnimation'>,
): LayoutRoute {
  const { routes } = place.layouts.getState();
  const isAdded = behaviour === 'push' || behaviour === 'navigate';
  const isAnimated = !disableAnimation && (isAdded || behaviour === 'replace-all');
  const route = createLayoutRoute(place, layout, params, isAnimated ? 'push' : 'none');
  setLayouts(place, [...(isAdded ? routes : behaviour === 'replace' ? routes.slice(0, -1) : []), route]);
  return route;
}

/**
 * Called when the window grew or shrank so that other screens have a cell of their own. They keep their routes, and with
 * them everything typed and scrolled; the stack gets its next screen when nothing else is left to show in it.
 */
export function setDetachedScreens(target: LayoutRoute, detachedIds: readonly string[]): void {
  const { routes, detachedIds: previous } = target.screens.getState();
  if (previous.length === detachedIds.length && previous.every((id, index) => id === detachedIds[index])) return;
  const { screens: links } = target.layout.links;
  const atBottom = detachedIds.length > 0 ? detachedIds : links.slice(0, 1);
  const bottom = atBottom.map((id) => {
    const shown = routes.find((route) => route.screenId === id);
    if (!shown && !registry.getScreen(id)?.defaultParams) {
      reportError(new Error(`The screen "${id}" has a cell of its own and needs defaultParams`), 'Layout');
    }
    return shown ?? createScreenRoute(id, undefined, true, false);
  });
  const isKept = ({ standIn }: ScreenRoute, index: number) => !standIn || (standIn === 'page' && index < routes.length - 1);
  const isFolding = detachedIds.length === 0;
  const rest = routes
    .filter((route, index) => !bottom.includes(route) && (!isFolding || isKept(route, index)))
    // Whoever goes back to it reads it, and finds it again in a wide window.
    .map((route) => (isFolding && route.standIn ? { ...route, standIn: undefined } : route));
  const next = links[detachedIds.length];
  if (detachedIds.length > 0 && rest.length === 0 && next) {
    rest.push({ ...createScreenRoute(next, undefined, true, false), standIn: 'placeholder' });
  }
  target.screens.setState({ detachedIds });
  setRoutes(target, [...bottom, ...rest]);
}

/** Whoever touches what has filled a column reads it. */
export function keepStandIn({ screens }: LayoutRoute, key: string): void {
  screens.setState({
    routes: screens.getState().routes.map((route) => (route.key === key ? { ...route, standIn: undefined } : route)),
  });
}

export function setRouteParams(target: LayoutRoute, key: string, params: Params): void {
  const { routes } = target.screens.getState();
  target.screens.setState({
    routes: routes.map((route) => (route.key === key ? { ...route, params: { ...route.params, ...params } } : route)),
  });
}

/** Says whether they let it go on at once. */
function askBackHandlers(route: ScreenRoute | undefined, isClosingWholeGroup: boolean, proceed: () => void, isCovered = false): boolean {
  leavePresses();
  let isAborted = false;
  let hasGone = false;
  const go = () => {
    if (!hasGone) {
      abandonPresses(route?.moment);
      proceed();
    }
    hasGone = true;
  };
  for (const [handler, isAskedWhenCovered] of [...(route?.backHandlers ?? [])]) {
    if (isAskedWhenCovered || !isCovered) handler({ isClosingWholeGroup, abort: () => (isAborted = true), continue: go });
  }
  if (!isAborted) go();
  return !isAborted;
}

const getStackedRoutes = ({ screens }: LayoutRoute) => {
  const { routes, detachedIds } = screens.getState();
  return routes.slice(detachedIds.length);
};

const removeLayout = (target: LayoutRoute): void =>
  setLayouts(
    target.place,
    target.place.layouts.getState().routes.filter((route) => route !== target),
  );

/** Asks the screen on top, then those beneath that have something to lose. Says whether it was closed at once. */
function askWholeStack(target: LayoutRoute, close: () => void): boolean {
  const [top, ...covered] = getStackedRoutes(target).toReversed();
  let isClosed = false;
  const finish = () => {
    isClosed = true;
    close();
  };
  const askCovered = covered.reduceRight<() => void>((next, route) => () => void askBackHandlers(route, true, next, true), finish);
  askBackHandlers(top, true, askCovered);
  return isClosed;
}

/** With all its screens, to the layout beneath. */
export const leaveLayout = (target: LayoutRoute): boolean => askWholeStack(target, () => removeLayout(target));

export const canGoBack = (target: LayoutRoute): boolean =>
  getStackedRoutes(target).length > 1 || target.place.layouts.getState().routes.length > 1;

/**
 * Takes screens off the stack. From the only one it leaves the layout, when another lies beneath, else the modal; a tab keeps it.
 * Says whether the way was free.
 */
export function goBack(target: LayoutRoute, count: number | 'max' = 1): boolean {
  if (!canGoBack(target)) return closePlace(target.place);
  const stacked = getStackedRoutes(target);
  return askBackHandlers(stacked.at(-1), false, () => {
    const current = getStackedRoutes(target);
    if (current.length <= 1) return removeLayout(target);
    dismissKeyboard(current.at(-1)?.screenId);
    const kept = Math.max(1, current.length - (count === 'max' ? Infinity : count));
    const removed = new Set(current.slice(kept));
    setRoutes(
      target,
      target.screens.getState().routes.filter((route) => !removed.has(route)),
    );
  });
}

/** Takes just this screen away. What lies above it stays, and leads back to what lay beneath. */
export function leaveScreen(target: LayoutRoute, key: string): void {
  const stacked = getStackedRoutes(target);
  if (!stacked.some((route) => route.key === key)) return;
  if (stacked.at(-1)!.key === key && getTopLayout(target.place) === target) return void goBack(target);
  if (stacked.length === 1) return removeLayout(target);
  setRoutes(
    target,
    target.screens.getState().routes.filter((route) => route.key !== key),
  );
}

/** Asks the screens, then closes the layer. Says whether it was closed at once. */
export function closePlace(place: Place, animated = true): boolean {
  return place.layerId !== ROOT_LAYER_ID && askWholeStack(getTopLayout(place), () => closeLayer(place.layerId, animated));
}
