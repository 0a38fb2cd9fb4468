import { replaceEqualDeep } from '@tanstack/query-core';
import { useState, useSyncExternalStore } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import { reportError } from '@/core/util/reportError';
import { type Result, err, ok } from '@/core/util/result';
import { type SessionStamp, getSessionStamp, isCurrentSession } from '@/core/util/session';
import { joinPress, followPress } from '@/core/util/unansweredPresses';
import { getFocusedElement } from '@/platform/keyboardFocus';
import { askGate } from './askGate';
import { isStackFoldedAway } from './cellOverrides';
import { DrawnPlace } from './drawing/drawn';
import { useLayoutRoute } from './layoutContexts';
import { DefaultScreenLayoutId, buildLayoutId } from './layoutModel';
import { getContentLoader, loadFilling } from './loadContent';
import { closeModalsOf, closeModalsReplacedBy, getTopmostModal, openLayoutInNewLayer } from './modals';
import { maybeRestoreNavigationStack } from './navigationStacks';
import {
  type LayoutRoute,
  type ScreenRoute,
  enterStack,
  getFocusedPlaces,
  getOpenScreens,
  getTopLayout,
  hasFreeColumn,
  pushLayout,
  subscribeToOpenScreens,
} from './places';
import { type Params, type ScreenRegistration, registry } from './registry';
import type { OpenInfo, OpenOptions } from './screenProps';

type OpenResult = Result<{ route: ScreenRoute }, 'NavigationFailed' | 'CancelledByOnWillOpen'>;

type OpenArguments<P> = {} extends P ? [params?: P, options?: OpenOptions] : [params: P, options?: OpenOptions];

export type ScreenHandle<P extends object> = {
  id: string;
  /** Answers once the screen is shown, or won't be. */
  open: (...args: OpenArguments<P>) => Promise<OpenResult>;
  /** Answers once the screen has gone again: closed, refused, withdrawn or logged out. */
  openAndWait: (...args: OpenArguments<P>) => Promise<void>;
  /** What a press property takes. A press's own event isn't taken for parameters. */
  useOpen: (
    params?: P,
    options?: OpenOptions,
  ) => { open: (params?: P | object, options?: OpenOptions) => Promise<OpenResult>; isLoading: boolean };
  /** Whether it is shown with parameters that hold the given values, in the caller's own tab or modal. */
  useIsOpen: (params?: Partial<P>) => boolean;
  /** Also those that wait in the schedule, or for their code. */
  closeAllModals: () => void;
};

/** Declares a screen. Keep the module light: wrap the content in `lazy`. */
export function registerScreen<P extends object = {}, Context extends object = {}>(
  registration: ScreenRegistration<P, Context>,
): ScreenHandle<P> {
  const { id } = registration;
  registry.addScreen(registration as unknown as ScreenRegistration);

  const open = (params?: P, options: OpenOptions = {}) =>
    joinPress(openScreen(registration as unknown as ScreenRegistration, params as Params | undefined, options));

  return {
    id,
    open: open as ScreenHandle<P>['open'],
    async openAndWait(...[params, options]) {
      const result = await open(params, options);
      if (result.ok) await result.data.route.hasGone;
    },
    useOpen(hookParams, hookOptions) {
      const [openings, setOpenings] = useState(0);
      const openWithHook = useEventCallback(async (params?: object, options?: OpenOptions) => {
        setOpenings((count) => count + 1);
        try {
          const isPress = params !== undefined && 'nativeEvent' in params;
          return await (isPress ? open(hookParams, hookOptions) : open({ ...hookParams, ...params } as P, { ...hookOptions, ...options }));
        } finally {
          setOpenings((count) => count - 1);
        }
      });
      return { open: openWithHook, isLoading: openings > 0 };
    },
    useIsOpen(params) {
      const place = useLayoutRoute()?.place;
      return useSyncExternalStore(subscribeToOpenScreens, () => {
        // One may cover another of its kind.
        const shown = getOpenScreens(place && [place]).findLast((route) => route.screenId === id);
        return shown !== undefined && holds(shown.params, params);
      });
    },
    closeAllModals() {
      // A screen's own gate makes room for it.
      for (const opening of starting) if (opening.screenId === id && opening !== asked) opening.isWithdrawn = true;
      closeModalsOf(id);
    },
  };
}

const holds = (params: Params, wanted: object = {}): boolean =>
  Object.entries(wanted).every(([name, value]) => Object.is(params[name], value));

type Opening = {
  screenId: string;
  params: Params;
  stamp: SessionStamp;
  startedAt: number;
  /** It comes by itself, to fill an empty place: a press for the same screen meanwhile still counts. */
  isFilling: boolean;
  isWithdrawn?: boolean;
  isAbandoned?: () => boolean;
};
/** Those whose gates are asked and whose code loads. */
const starting = new Set<Opening>();
/** The one whose gate is being called. */
let asked: Opening | undefined;

function askOwnGate(opening: Opening, screen: ScreenRegistration, params: Params, info: OpenInfo): Promise<boolean> {
  const outer = asked;
  asked = opening;
  const answer = askGate(screen, params, info);
  asked = outer;
  return answer;
}

/** Whoever presses again because it takes long still wants one screen; but not when a gate never answers. */
const isUnderWay = ({ screenId, params, startedAt, isFilling }: Opening): boolean =>
  [...starting].some(
    (other) =>
      !other.isWithdrawn &&
      !other.isAbandoned?.() &&
      other.screenId === screenId &&
      other.isFilling === isFilling &&
      startedAt - other.startedAt < 10_000 &&
      isCurrentSession(other.stamp) &&
      Object.keys({ ...params, ...other.params }).every((name) => isSameParam(params[name], other.params[name])),
  );

/** Each press makes its functions anew. */
const isSameParam = (one: unknown, other: unknown): boolean =>
  typeof one === 'function' ? typeof other === 'function' : replaceEqualDeep(one, other) === one;

function hasGone({ screens }: LayoutRoute): boolean {
  const [first] = screens.getState().routes;
  return !getOpenScreens().some((route) => route === first);
}

async function openScreen(screen: ScreenRegistration, params: Params = {}, options: OpenOptions): Promise<OpenResult> {
  const info: OpenInfo = { ...options, strategy: options.strategy ?? 'drill-or-modal' };
  const stamp = getSessionStamp();
  const opener = getFocusedElement();
  const isFilling = info.behaviour === 'fill';
  const opening: Opening = { screenId: screen.id, params, stamp, startedAt: performance.now(), isFilling };
  if (isUnderWay(opening)) return err('NavigationFailed');
  const load = isFilling ? loadFilling : getContentLoader(options.modalLayerPriority);
  starting.add(opening);
  // Side by side: the code is there by the time that the screen's own checks agree.
  const answers = await followPress((isAbandoned) => {
    opening.isAbandoned = isAbandoned;
    return Promise.all([
      askOwnGate(opening, screen, params, info),
      load(DrawnPlace, screen.content, screen.header?.HeaderComponent, screen.guard),
    ]);
  });
  starting.delete(opening);
  // Nobody gets a screen of the account that they have left, nor one that they have given up, over what they do now.
  const [mayOpen, isLoaded] = answers ?? [false];
  if (!mayOpen || opening.isWithdrawn || !isCurrentSession(stamp)) return err('CancelledByOnWillOpen');
  if (!isLoaded) return err('NavigationFailed');

  // Whoever opens it waited for an answer, and the customer has closed what they waited in.
  if (options.from && hasGone(options.from)) return err('NavigationFailed');
  const route = options.withLayout && info.strategy !== 'modal' ? openLayout(screen.id, params, options) : drill(screen.id, params, info);
  if (route) {
    screen.onDidOpen?.(route.params);
    return ok({ route });
  }
  if (options.from && info.strategy === 'drill-or-modal' && !options.withLayout && !options.from.layout.links.screens.includes(screen.id)) {
    reportError(new Error(`"${screen.id}" can't open there: add it to the screens of the layout "${options.from.layout.id}"`), 'Layout');
  }
  if (options.from || (info.strategy !== 'modal' && info.strategy !== 'drill-or-modal')) return err('NavigationFailed');

  const opened = await openLayoutInNewLayer({
    layoutId: buildLayoutId(screen.id, options.withLayout ?? DefaultScreenLayoutId),
    params,
    zIndex: options.zIndex,
    priority: options.modalLayerPriority,
    opener,
    onLayerWillOpen: options.onModalWillOpen,
    onLayerWillClose: options.onModalWillClose,
    onLayerDidClose: options.onModalDidClose,
    navigationStackPersister: options.navigationStackPersister,
  });
  const first = opened.ok && getTopLayout(opened.data).screens.getState().routes[0];
  if (!first) return err('NavigationFailed');
  if (info.behaviour === 'replace-all' && info.strategy !== 'modal') closeModalsReplacedBy(screen.id, opened.data);
  screen.onDidOpen?.(first.params);
  void maybeRestoreNavigationStack(opened.data, options.navigationStackPersister, info);
  return ok({ route: first });
}

/** Enters a stack that is on display and may show the screen. */
function drill(screenId: string, params: Params | undefined, options: OpenInfo): ScreenRoute | undefined {
  const { strategy, behaviour, from } = options;
  if (strategy === 'modal') {
    // A sequence that starts anew in the modal that it is in.
    const place =
      behaviour === 'reset' || behaviour === 'replace-all' ? getTopmostModal(buildLayoutId(screenId, DefaultScreenLayoutId)) : undefined;
    return place && enterStack(getTopLayout(place), screenId, params, options);
  }
  const places = getFocusedPlaces();
  // Where there is another way, nothing opens beneath a card, out of the customer's reach.
  const isOnTopOnly = strategy === 'topmost-or-abort' || strategy === 'drill-or-modal';
  const onDisplay = (isOnTopOnly ? places.slice(0, 1) : places).map(getTopLayout);
  const candidates = from ? [from] : onDisplay.filter((layout) => !isStackFoldedAway(layout));
  const target = candidates.find(({ layout }) => layout.links.screens.includes(screenId));
  if (!target || (behaviour === 'fill' && !hasFreeColumn(target))) return undefined;
  if (strategy === 'drill-no-duplicate' && target.screens.getState().routes.some((route) => route.screenId === screenId)) return undefined;
  return enterStack(target, screenId, params, options);
}

function openLayout(screenId: string, params: Params = {}, options: OpenOptions): ScreenRoute | undefined {
  const layout = registry.getLayout(buildLayoutId(screenId, options.withLayout as string));
  const places = options.from ? [options.from.place] : getFocusedPlaces();
  const place = layout && places.find((candidate) => getTopLayout(candidate).layout.links.layouts.includes(layout.id));
  return place && pushLayout(place, layout, params, options).screens.getState().routes[0];
}
