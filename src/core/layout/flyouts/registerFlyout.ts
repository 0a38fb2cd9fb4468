import { type ComponentType, useContext, useMemo, useRef, useState } from 'react';
import type { GestureResponderEvent, ViewInstance } from 'react-native';
import type { Translate } from '@/core/l10n/translate';
import { useEventCallback } from '@/core/util/hooks';
import { joinPress, followPress } from '@/core/util/unansweredPresses';
import { dismissKeyboard, isKeyboardVisible } from '@/platform/keyboard';
import { getFocusedElement } from '@/platform/keyboardFocus';
import { askGate } from '../askGate';
import { DrawnFlyout } from '../drawing/drawn';
import {
  type LayerDescriptor,
  LayerIdContext,
  type LayerPriority,
  type LayerZIndex,
  addLayer,
  closeLayer,
  useLayersStore,
} from '../layers';
import { getContentLoader } from '../loadContent';
import { getWindowDimensions } from '../windowMetrics';
import type { AnchorOptions } from './anchoredPlacement';
import type { FlyoutHeaderOptions } from './FlyoutHeader';
import { type FlyoutPresentationOptions, resolveFlyoutPresentation } from './flyoutPresentation';

/** `close` may take the answer to what the flyout asked. */
export type FlyoutContentProps<P extends object = {}, Answer = unknown> = P & { close: (answer?: Answer) => void };

export type FlyoutRegistration<P extends object = {}, Answer = unknown> = {
  /** Unique. */
  id: string;
  /** Wrap it in `lazy`, so that its code loads when it opens. */
  content: ComponentType<FlyoutContentProps<P, Answer>>;
  /** For content with fields: it keeps clear of the keyboard, which otherwise goes. */
  shouldAvoidKeyboard?: boolean;
  header?: FlyoutHeaderOptions<FlyoutContentProps<P, Answer>>;
  /** Names it for screen readers, where it shows no title and gets none. */
  getLabel?: (translate: Translate, props: P) => string | undefined;
  layout?: FlyoutPresentationOptions;
  /** For what is shown once: only its reader closes it, and what opens meanwhile lies beneath. */
  staysOnTop?: boolean;
  /** False for content that doesn't scroll, or that scrolls itself in a `FlyoutScrollView` or `FlyoutFlatList`. */
  scrollable?: boolean;
  /** May refuse the opening; it says itself why. */
  onWillOpen?: (props: P) => Promise<{ continue: boolean }>;
  onDidOpen?: (props: P) => void;
};

export type FlyoutOpenOptions = {
  onDidOpen?: () => void;
  onWillClose?: () => void;
  /** However it closed; with the answer that its content gave, if any. */
  onDidClose?: (answer?: unknown) => void;
  shouldAvoidKeyboard?: boolean;
  zIndex?: LayerZIndex;
  priority?: LayerPriority;
  anchor?: ViewInstance;
};

/** What press properties take. It has no `open`: by that they tell it from what opens a screen. */
export type FlyoutOpener = {
  isLoading: boolean;
  toggle: (event?: GestureResponderEvent) => Promise<void>;
  useIsOpen: () => boolean;
  getIsOpen: () => boolean;
};

type PropsArguments<P, Rest extends unknown[]> = {} extends P ? [props?: P, ...Rest] : [props: P, ...Rest];

export type FlyoutHandle<P extends object = {}, Answer = unknown> = {
  id: string;
  /** Answers once it is shown (true), or won't be (false). */
  open: (...args: PropsArguments<P, [options?: FlyoutOpenOptions]>) => Promise<boolean>;
  /** `getProps` is called at the press. An anchored flyout stands next to what was pressed. */
  useOpen: (
    ...args: {} extends P ? [getProps?: () => P | void, anchorOptions?: AnchorOptions] : [getProps: () => P, anchorOptions?: AnchorOptions]
  ) => FlyoutOpener;
  closeAll: () => void;
  /** For the compiler only: lets `ask` infer the answer. */
  readonly $answer?: Answer;
};

/** Every flyout on display or waiting for its turn. */
const openFlyouts = new Set<{ id: string; staysOnTop?: boolean; isShown: boolean; close: () => void }>();
const openListeners = new Set<() => void>();
const closeListeners = new Set<(flyout: { id: string }) => void>();

const register =
  <Listener>(listeners: Set<Listener>) =>
  (listener: Listener) => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  };
export const registerOnFlyoutDidOpenListener = register(openListeners);
export const registerOnFlyoutDidCloseListener = register(closeListeners);

/** But for what must be read first. What waits for its turn still comes. */
export function closeAllFlyouts(): void {
  for (const { staysOnTop, isShown, close } of [...openFlyouts]) if (isShown && !staysOnTop) close();
}

type InnerOptions = FlyoutOpenOptions & {
  anchorOptions?: AnchorOptions;
  onAdded?: (layerId: string) => void;
  layerDescriptor?: Partial<LayerDescriptor>;
};

/** Shows a flyout, registered or not, in a layer of its own. All ways of closing end in that layer's removal, and so do the hooks. */
export const openFlyout = <P extends object>(registration: FlyoutRegistration<P>, props: P, options?: InnerOptions): Promise<boolean> =>
  joinPress(showFlyout(registration, props, options));

async function showFlyout<P extends object>(
  registration: FlyoutRegistration<P>,
  props: P,
  { anchorOptions, onAdded, layerDescriptor, ...options }: InnerOptions = {},
): Promise<boolean> {
  const { id, content, staysOnTop } = registration;
  const opener = getFocusedElement();
  const shouldAvoidKeyboard = options.shouldAvoidKeyboard ?? registration.shouldAvoidKeyboard ?? false;
  const load = getContentLoader(options.priority);
  // Side by side: the code is there by the time that the flyout's own checks agree.
  const answers = await followPress(() => Promise.all([askGate(registration, props), load(DrawnFlyout, content)]));
  if (!answers?.every(Boolean)) return false;

  return new Promise((resolve) => {
    const flyout = { id, staysOnTop, isShown: false, close: () => {} };
    let answer: unknown;
    const close = (given?: unknown) => {
      // A press hands over its event.
      answer = given instanceof Object && 'nativeEvent' in given ? undefined : given;
      flyout.close();
    };
    openFlyouts.add(flyout);
    flyout.close = addLayer({
      transparent: true,
      zIndex: options.zIndex,
      priority: options.priority,
      opener,
      staysOnTop,
      component: DrawnFlyout,
      props: {
        registration: registration as unknown as FlyoutRegistration,
        contentProps: { ...props, close },
        shouldAvoidKeyboard,
        anchor: options.anchor,
        anchorOptions,
      },
      ...(layerDescriptor as object),
      onAdded(layerId) {
        flyout.isShown = true;
        const { type } = resolveFlyoutPresentation(registration.layout, getWindowDimensions(), options.anchor !== undefined);
        // Else the keyboard of whatever was typed beneath covers it.
        if (!shouldAvoidKeyboard && (type !== 'anchored' || isKeyboardVisible())) dismissKeyboard();
        onAdded?.(layerId);
        registration.onDidOpen?.(props);
        options.onDidOpen?.();
        for (const listener of [...openListeners]) listener();
        resolve(true);
      },
      onRemoved() {
        openFlyouts.delete(flyout);
        if (!flyout.isShown) return resolve(false);
        options.onWillClose?.();
        // Once its content has gone too.
        queueMicrotask(() => {
          options.onDidClose?.(answer);
          for (const listener of [...closeListeners]) listener({ id });
        });
      },
    });
  });
}

/** What its opener gives: `close` comes from the flyout. */
type Given<P extends object> = 'close' extends keyof P ? Omit<P, 'close'> : P;

/** Declares a flyout. Keep the module light: wrap the content in `lazy`. */
export function registerFlyout<P extends object = {}, Answer = unknown>(
  registration: FlyoutRegistration<P, Answer>,
): FlyoutHandle<Given<P>, Answer> {
  const { id, onWillOpen } = registration;
  const open = (props?: P, options?: InnerOptions) =>
    openFlyout(registration as unknown as FlyoutRegistration<P>, props ?? ({} as P), options);

  return {
    id,
    open: open as FlyoutHandle<Given<P>>['open'],
    useOpen(getProps?: () => object | void, anchorOptions?: AnchorOptions) {
      const [layerId, setLayerId] = useState<string>();
      const [isLoading, setIsLoading] = useState(false);
      const isOpening = useRef(false);
      const ownLayerId = useContext(LayerIdContext) ?? '';
      const isOpen = (layers = useLayersStore.getState().layersById) => layerId !== undefined && layers[layerId]?.isClosing === false;
      const getIsOpen = useEventCallback(() => isOpen());

      const toggle = useEventCallback(async (event?: GestureResponderEvent) => {
        if (layerId && isOpen()) return closeLayer(layerId);
        if (isOpening.current) return;
        isOpening.current = true;
        if (onWillOpen) setIsLoading(true);
        try {
          const anchor = event?.currentTarget as ViewInstance | undefined;
          // What a page that stays on top has to say lies above it.
          const layerDescriptor = useLayersStore.getState().layersById[ownLayerId]?.staysOnTop ? { staysOnTop: true } : undefined;
          await open(getProps?.() as P | undefined, { anchor, anchorOptions, onAdded: setLayerId, layerDescriptor });
        } finally {
          isOpening.current = false;
          setIsLoading(false);
        }
      });
      return useMemo(
        () => ({ isLoading, toggle, getIsOpen, useIsOpen: () => useLayersStore(({ layersById }) => isOpen(layersById)) }),
        // oxlint-disable-next-line react/exhaustive-deps -- what `isOpen` reads
        [isLoading, toggle, getIsOpen, layerId],
      );
    },
    closeAll() {
      for (const flyout of [...openFlyouts]) if (flyout.id === id) flyout.close();
    },
  };
}

/** Opens a flyout that asks something. Answers exactly once, when it has closed: with what its content gave to `close`, or nothing. */
export function ask<P extends object, Answer>(
  flyout: FlyoutHandle<P, Answer>,
  ...[props, options]: PropsArguments<P, [options?: FlyoutOpenOptions]>
): Promise<Answer | undefined> {
  return new Promise((resolve, reject) => {
    const onDidClose = (answer: unknown) => {
      options?.onDidClose?.(answer);
      resolve(answer as Answer | undefined);
    };
    (flyout.open as (props?: P, options?: FlyoutOpenOptions) => Promise<boolean>)(props, { ...options, onDidClose }).then(
      (isShown) => isShown || resolve(undefined),
      reject,
    );
  });
}
