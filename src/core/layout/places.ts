import { createAppStore, type Store } from '@/core/util/stores';
import { closeLayer, getLayersInOrder, ROOT_LAYER_ID } from './layers';
import type { LayoutDescriptor } from './layoutModel';
import { type Params, registry } from './registry';
import type { BackEvent, OpenOptions } from './screenProps';

export type ScreenRoute = {
  /** A stack's first route is keyed by its screen; each push is one of its own. */
  key: string;
  screenId: string;
  params: Params;
  animation: 'push' | 'none';
  backHandlers: Set<(event: BackEvent) => void>;
  /** Once, when it has left its stack. */
  onRemoved?: () => void;
};

/** A layout on display, with the screens of its stack: those with a cell of their own first, then the others, the top one last. */
export type LayoutRoute = {
  key: string;
  layout: LayoutDescriptor;
  params: Params;
  place: Place;
  screens: Store<{ routes: readonly ScreenRoute[]; detachedIds: readonly string[] }>;
};

/** Where layouts are shown: a modal layer, or a main tab. */
export type Place = { layerId: string; tabId?: string; layouts: Store<{ routes: readonly LayoutRoute[] }> };

const places = new Set<Place>();
const listeners = new Set<() => void>();
let getCurrentTabId: () => string | undefined = () => undefined;

export const setCurrentTabSource = (source: typeof getCurrentTabId): void => void (getCurrentTabId = source);

const STACKS = 'They go with their layers and tabs';
let lastKey = 0;

function createScreenRoute(screenId: string, params: Params | undefined, isFirst: boolean, animated = true): ScreenRoute {
  const { defaultParams } = registry.getScreen(screenId) ?? {};
  return {
    key: isFirst ? screenId : `${screenId}-${++lastKey}`,
    screenId,
    params: { ...(typeof defaultParams === 'function' ? defaultParams() : defaultParams), ...params },
    animation: animated ? 'push' : 'none',
    backHandlers: new Set(),
  };
}

function createLayoutRoute(place: Place, layout: LayoutDescriptor, params: Params): LayoutRoute {
  const screenId = layout.links.screens[0] as string;
  const routes = [createScreenRoute(screenId, params, true, false)];
  return {
    key: `${layout.id}-${++lastKey}`,
    layout,
    params,
    place,
    screens: createAppStore(STACKS, () => ({ routes, detachedIds: [] })),
  };
}

export function createPlace(where: { layerId: string; tabId?: string }, layout: LayoutDescriptor, params: Params = {}): Place {
  const place: Place = { ...where, layouts: createAppStore(STACKS, () => ({ routes: [] })) };
  place.layouts.setState({ routes: [createLayoutRoute(place, layout, params)] });
  places.add(place);
  announce();
  return place;
}

export function removePlace(place: Place): void {
  if (!places.delete(place)) return;
  for (const { screens } of place.layouts.getState().routes) for (const route of screens.getState().routes) route.onRemoved?.();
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

export const getOpenScreens = (): ScreenRoute[] =>
  [...places].flatMap((place) => place.layouts.getState().routes.flatMap(({ screens }) => screens.getState().routes));

export const getTopLayout = (place: Place): LayoutRoute => place.layouts.getState().routes.at(-1) as LayoutRoute;

/** Those that a customer sees and can use, the topmost first. */
export function getFocusedPlaces(): Place[] {
  const tabId = getCurrentTabId();
  return getLayersInOrder()
    .filter((layer) => layer.isFocused)
    .toReversed()
    .flatMap(({ id }) => [...places].filter((place) => place.layerId === id && (id !== ROOT_LAYER_ID || place.tabId === tabId)));
}

function setRoutes({ screens }: LayoutRoute, routes: readonly ScreenRoute[]): void {
  const removed = screens.getState().routes.filter((route) => !routes.some((next) => next.key === route.key));
  screens.setState({ routes });
  for (const route of removed) route.onRemoved?.();
  announce();
}

/** Places the screen in the layout's stack, as the behaviour says, and returns its route. */
export function enterStack(
  target: LayoutRoute,
  screenId: string,
  params: Params | undefined,
  { behaviour = 'push', disableAnimation = false }: Pick<OpenOptions, 'behaviour' | 'disableAnimation'>,
): ScreenRoute {
  const { routes, detachedIds } = target.screens.getState();
  const isDetached = (route: ScreenRoute) => detachedIds.includes(route.screenId);
  if (behaviour === 'navigate') {
    const index = routes.findLastIndex((route) => route.screenId === screenId);
    const found = routes[index];
    if (found) {
      const returned = { ...found, params: { ...found.params, ...params } };
      setRoutes(target, [...routes.slice(0, index), returned, ...(isDetached(found) ? routes.slice(index + 1) : [])]);
      return returned;
    }
  }
  const isAlone = behaviour === 'reset' || behaviour === 'replace-all';
  const route = createScreenRoute(screenId, params, false, !disableAnimation && behaviour !== 'reset' && behaviour !== 'replace');
  const kept = isAlone
    ? routes.filter(isDetached)
    : behaviour === 'replace' && !isDetached(routes.at(-1) as ScreenRoute)
      ? routes.slice(0, -1)
      : routes;
  setRoutes(target, [...kept, route]);
  return route;
}

export function pushLayout(
  place: Place,
  layout: LayoutDescriptor,
  params: Params,
  { behaviour = 'push' }: Pick<OpenOptions, 'behaviour'>,
): LayoutRoute {
  const { routes } = place.layouts.getState();
  const route = createLayoutRoute(place, layout, params);
  place.layouts.setState({
    routes: [...(behaviour === 'push' || behaviour === 'navigate' ? routes : behaviour === 'replace' ? routes.slice(0, -1) : []), route],
  });
  announce();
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
  const bottom = atBottom.map((id) => routes.find((route) => route.screenId === id) ?? createScreenRoute(id, undefined, true, false));
  const rest = routes.filter((route) => !bottom.includes(route));
  const next = links[detachedIds.length];
  if (detachedIds.length > 0 && rest.length === 0 && next) rest.push(createScreenRoute(next, undefined, true, false));
  target.screens.setState({ detachedIds });
  setRoutes(target, [...bottom, ...rest]);
}

export function setRouteParams(target: LayoutRoute, key: string, params: Params): void {
  const { routes } = target.screens.getState();
  target.screens.setState({
    routes: routes.map((route) => (route.key === key ? { ...route, params: { ...route.params, ...params } } : route)),
  });
}

function askBackHandlers(route: ScreenRoute | undefined, isClosingWholeGroup: boolean, proceed: () => void): void {
  let isAborted = false;
  let hasGone = false;
  const go = () => {
    if (!hasGone) proceed();
    hasGone = true;
  };
  for (const handler of [...(route?.backHandlers ?? [])]) handler({ isClosingWholeGroup, abort: () => (isAborted = true), continue: go });
  if (!isAborted) go();
}

const getStackedRoutes = ({ screens }: LayoutRoute) => {
  const { routes, detachedIds } = screens.getState();
  return routes.filter((route) => !detachedIds.includes(route.screenId));
};

export const canGoBack = (target: LayoutRoute): boolean =>
  getStackedRoutes(target).length > 1 || target.place.layouts.getState().routes.length > 1;

/** Takes screens off the stack, never the last one; then the layout, when another lies beneath. */
export function goBack(target: LayoutRoute, count: number | 'max' = 1): void {
  if (!canGoBack(target)) return;
  const stacked = getStackedRoutes(target);
  askBackHandlers(stacked.at(-1), false, () => {
    const current = getStackedRoutes(target);
    if (current.length <= 1) {
      const { layouts } = target.place;
      for (const route of current) route.onRemoved?.();
      layouts.setState({ routes: layouts.getState().routes.filter((route) => route !== target) });
      return announce();
    }
    const kept = Math.max(1, current.length - (count === 'max' ? Infinity : count));
    const removed = new Set(current.slice(kept));
    setRoutes(
      target,
      target.screens.getState().routes.filter((route) => !removed.has(route)),
    );
  });
}

/** Asks the screen on top, then closes the layer. */
export function closePlace(place: Place, animated = true): void {
  if (place.layerId === ROOT_LAYER_ID) return;
  askBackHandlers(getStackedRoutes(getTopLayout(place)).at(-1), true, () => closeLayer(place.layerId, animated));
}
