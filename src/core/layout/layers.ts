import { type ComponentType, createContext } from 'react';
import type { SharedValue, WithTimingConfig } from 'react-native-reanimated';
import { getMotionDuration } from '@/core/ui/animations/motion';
import type { Palette } from '@/core/ui/palettes';
import { noteClosing, noteMovement } from '@/core/util/hastyPresses';
import { reportError } from '@/core/util/reportError';
import { createAppStore } from '@/core/util/stores';
import { answerPresses, holdPresses, releasePresses } from '@/core/util/unansweredPresses';
import { beginInteraction, holdInteraction } from './interactions';

/** From lowest to highest. 0 holds modals, flyouts, alerts and toasts; 9 the passcode lock; "max" error alerts. */
export const AllZIndexes = [0, 9, 'max'] as const;
export type LayerZIndex = (typeof AllZIndexes)[number];
export const ZIndexValue: Record<LayerZIndex, number> = { 0: 0, 9: 9, max: 99 };
export const ModalLayerZIndex: LayerZIndex = 0;

export type LayerPriority = {
  /** Names a prompt: one that waits or is on display isn't added again. Added at once, it takes the place of the one that waits. */
  id?: string;
  /**
   * Waits until no other scheduled layer and no important one is on display. What comes by itself takes "when-free": it also waits
   * until the customer is in the middle of nothing.
   */
  schedule: boolean | 'when-free';
  /** Of those that wait, "high" goes first; one on display holds the others back. */
  importance?: 'high' | 'normal';
};
export const DefaultLayerPriority: LayerPriority = { schedule: false, importance: 'normal' };

/** The lock outlives a renewed session. */
export const PASSCODE_LAYER_ID = 'requiredPasscodeLayer';
/** Lies over all others while the app isn't looked at. */
export const SECURE_MASK_LAYER_ID = 'secureScreenMask';

/** What the host adds to the properties of a layer's component. */
export type LayerProps = {
  layerId: string;
  close: (animated?: boolean) => void;
  /** For content that plays an animation of its own before it closes: the focus goes back beneath at once. */
  markAsClosing: () => void;
  setLayerTouchPassthrough: (isPassing: boolean) => void;
  /** From 0 (hidden) to 1 (shown), through the opening and the closing. */
  maskOpacity: SharedValue<number>;
  /** Starts the opening of a layer with `autoOpen` false. */
  open: () => void;
};

/** A record that a question is about: it may go while the customer reads. */
export type LayerSubject = {
  subscribe: (listener: () => void) => () => void;
  isThere: () => boolean;
  /** Called when the layer has closed for that. */
  onGone?: () => void;
};

export type LayerDescriptor<Props extends object = object> = {
  component: ComponentType<Props & LayerProps>;
  /** The layer closes with it. */
  about?: LayerSubject;
  props?: Props;
  zIndex?: LayerZIndex;
  priority?: LayerPriority;
  /** No mask behind it. */
  transparent?: boolean;
  /** Touches beside the content reach what lies beneath. Such a layer, a toast or a banner, never takes the focus. */
  touchPassthrough?: boolean;
  animationConfig?: {
    autoOpen?: boolean;
    animation?: { type: 'timing'; config: { duration: number } & Pick<WithTimingConfig, 'easing'> };
  };
  /** What lies beneath isn't focused while this is on display. */
  shouldLayerStealFocusIfTopmost?: boolean;
  /** Shows that something is awaited, and is no answer to a press. */
  isLoader?: boolean;
  /** A page that was pressed before and opens only now lies beneath it. */
  staysOnTop?: boolean;
  getMaskColor?: (colors: Palette) => string;
  /** Has the keyboard's focus again when the layer closes: what was pressed may have lost it while the layer loaded. */
  opener?: unknown;
  onAdded?: (layerId: string) => void;
  /** Once, when the layer has gone, or won't ever come: withdrawn from the schedule, or there already. */
  onRemoved?: () => void;
};

export type Layer = Omit<LayerDescriptor, 'component' | 'zIndex' | 'priority'> & {
  id: string;
  component: ComponentType<LayerProps>;
  zIndex: LayerZIndex;
  priority: LayerPriority;
  isClosing: boolean;
  isFocused: boolean;
  /** Also an anchored flyout, which lets touches through beside it. */
  takesKeyboard?: boolean;
};

export const ROOT_LAYER_ID = 'root';
/** In which layer something is drawn. */
export const LayerIdContext = createContext<string | null>(null);
export const LAYER_ANIMATION_DURATION = 250;

type LayersStore = { layersById: Record<string, Layer>; layerIdsByZIndex: Record<LayerZIndex, string[]> };

export const useLayersStore = createAppStore<LayersStore>(
  'Log-out and account changes close what must go; the passcode lock stays',
  () => ({
    layersById: {},
    layerIdsByZIndex: { 0: [], 9: [], max: [] },
  }),
);

/** From the lowest to the highest. */
export const getLayersInOrder = ({ layersById, layerIdsByZIndex }: LayersStore = useLayersStore.getState()): Layer[] =>
  AllZIndexes.flatMap((zIndex) => layerIdsByZIndex[zIndex].map((id) => layersById[id] as Layer));

const canBeTopmost = (layer: Layer): boolean => !layer.isClosing && !layer.touchPassthrough;

export const getTopmostLayer = (state?: LayersStore): Layer | undefined => getLayersInOrder(state).findLast(canBeTopmost);

/** What is typed is meant for it. */
export const getLayerWithKeyboard = (): Layer | undefined =>
  getLayersInOrder().findLast(({ isClosing, takesKeyboard }) => !isClosing && takesKeyboard);

/** What the customer looks at, whether a loader covers it or not. */
export const getTopmostContent = (): Layer | undefined => getLayersInOrder().findLast((layer) => canBeTopmost(layer) && !layer.isLoader);

export const getIsTopmostLayer = (layerId: string): boolean => getTopmostLayer()?.id === layerId;

export const getLayerDuration = ({ animationConfig }: Pick<Layer, 'animationConfig'>): number =>
  getMotionDuration(animationConfig?.animation?.config.duration ?? LAYER_ANIMATION_DURATION);

/** Writes the layers, lowest first, with the focus that follows from them. */
function write(layers: Layer[]): void {
  let isCovered = false;
  const layersById: Record<string, Layer> = {};
  for (const layer of layers.toReversed()) {
    const isFocused = !layer.isClosing && !isCovered;
    layersById[layer.id] = layer.isFocused === isFocused ? layer : { ...layer, isFocused };
    isCovered ||= canBeTopmost(layer) && layer.shouldLayerStealFocusIfTopmost === true;
  }
  const idsAt = (zIndex: LayerZIndex) => layers.filter((layer) => layer.zIndex === zIndex).map((layer) => layer.id);
  useLayersStore.setState({ layersById, layerIdsByZIndex: { 0: idsAt(0), 9: idsAt(9), max: idsAt('max') } });
}

function change(layerId: string, changes: Partial<Layer>): void {
  write(getLayersInOrder().map((layer) => (layer.id === layerId ? { ...layer, ...changes } : layer)));
}

function remove(isGone: (layer: Layer) => boolean): void {
  const layers = getLayersInOrder();
  const gone = layers.filter(isGone);
  if (gone.length === 0) return;
  write(layers.filter((layer) => !isGone(layer)));
  for (const layer of gone) {
    releasePresses(layer.id);
    sayRemoved(layer);
  }
  admitNext();
}

/** One hook that fails must not keep the others from running. */
function sayRemoved({ onRemoved }: Pick<Layer, 'onRemoved'>): void {
  try {
    onRemoved?.();
  } catch (error) {
    reportError(error, 'Closing a layer');
  }
}

let lastId = 0;

function show(descriptor: Layer): string {
  const id = descriptor.id || `layer-${++lastId}`;
  const layers = getLayersInOrder();
  const isBeneath = !descriptor.staysOnTop && !descriptor.touchPassthrough;
  const above = layers.findIndex(
    ({ zIndex, staysOnTop, isClosing }) =>
      ZIndexValue[zIndex] > ZIndexValue[descriptor.zIndex] ||
      (isBeneath && zIndex === descriptor.zIndex && staysOnTop === true && !isClosing),
  );
  write(layers.toSpliced(above < 0 ? layers.length : above, 0, { ...descriptor, id, takesKeyboard: !descriptor.touchPassthrough }));
  holdInteraction(getLayerDuration(descriptor));
  if (!descriptor.touchPassthrough) noteMovement(getLayerDuration(descriptor));
  if (descriptor.touchPassthrough) answerPresses();
  else if (!descriptor.isLoader) holdPresses(id);
  descriptor.onAdded?.(id);
  if (descriptor.about) closeWithSubject(id, descriptor.about);
  return id;
}

function closeWithSubject(layerId: string, { subscribe, isThere, onGone }: LayerSubject): void {
  const look = () => {
    const layer = useLayersStore.getState().layersById[layerId];
    if (!layer) return stop();
    if (layer.isClosing || isThere()) return;
    closeLayer(layerId);
    onGone?.();
  };
  // The press that ends the record closes the layer right afterwards.
  const stop = subscribe(() => queueMicrotask(look));
}

type Waiting = { descriptor: Layer; onShown: (id: string) => void };
let waiting: Waiting[] = [];

const isHoldingOthersBack = (layer: Layer) => layer.priority.schedule || layer.priority.importance === 'high';

let isCustomerFree = () => true;
/** Whoever sets it calls `admitNext` whenever the answer may have changed. */
export const setIsCustomerFree = (isFree: () => boolean): void => void (isCustomerFree = isFree);
export const isAnyLayerWaiting = (): boolean => waiting.length > 0;

/** Lets in the next layer that waits, one at a time. */
export function admitNext(): void {
  if (waiting.length === 0 || getLayersInOrder().some(isHoldingOthersBack)) return;
  const isFree = isCustomerFree();
  const ready = waiting.filter(({ descriptor }) => isFree || descriptor.priority.schedule !== 'when-free');
  const next = ready.find(({ descriptor }) => descriptor.priority.importance === 'high') ?? ready[0];
  if (!next) return;
  waiting = waiting.filter((entry) => entry !== next);
  next.onShown(show(next.descriptor));
}

/** Adds a layer at once, or when its turn comes. The returned function closes it, and works at any time. */
export function addLayer<Props extends object>(descriptor: LayerDescriptor<Props>): (animated?: boolean) => void {
  const { zIndex = 0, priority = DefaultLayerPriority } = descriptor;
  const layer = { ...descriptor, id: '', zIndex, priority, isClosing: false, isFocused: false } as unknown as Layer;

  const isSame = ({ priority: other }: Layer) => priority.id !== undefined && other.id === priority.id;
  const earlier = waiting.filter((entry) => isSame(entry.descriptor));
  if ((priority.schedule && earlier.length > 0) || getLayersInOrder().some((other) => isSame(other) && !other.isClosing)) {
    descriptor.onRemoved?.();
    return () => {};
  }

  if (!priority.schedule) {
    waiting = waiting.filter((entry) => !earlier.includes(entry));
    for (const entry of earlier) sayRemoved(entry.descriptor);
    const id = show(layer);
    return (animated) => closeLayer(id, animated);
  }

  let shownId: string | undefined;
  const entry: Waiting = { descriptor: layer, onShown: (id) => (shownId = id) };
  waiting.push(entry);
  admitNext();
  return (animated) => {
    if (shownId) return closeLayer(shownId, animated);
    if (!waiting.includes(entry)) return;
    waiting = waiting.filter((other) => other !== entry);
    layer.onRemoved?.();
  };
}

/** The layer that lies beneath all others and never closes. */
export function addRootLayer(component: ComponentType<LayerProps>): void {
  if (ROOT_LAYER_ID in useLayersStore.getState().layersById) return;
  show({ id: ROOT_LAYER_ID, component, zIndex: 0, priority: DefaultLayerPriority, transparent: true, isClosing: false, isFocused: true });
}

/** Closing twice does nothing. */
export function closeLayer(layerId: string, animated = true): void {
  const layer = useLayersStore.getState().layersById[layerId];
  if (!layer || layerId === ROOT_LAYER_ID || closing.has(layerId)) return;
  closing.add(layerId);
  releasePresses(layerId);
  change(layerId, { isClosing: true });
  const endInteraction = beginInteraction();
  if (!layer.touchPassthrough) noteClosing(animated ? getLayerDuration(layer) : 0);
  const finish = () => {
    endInteraction();
    closing.delete(layerId);
    remove((other) => other.id === layerId);
  };
  // By the clock rather than by the animation, which a hidden page or a switched-off one never finishes.
  if (animated) setTimeout(finish, getLayerDuration(layer));
  else finish();
}
const closing = new Set<string>();

/** For what must be read first, and is found out only once it is open. */
export const keepLayerOnTop = (layerId: string): void => change(layerId, { staysOnTop: true });

export const markLayerAsClosing = (layerId: string): void => change(layerId, { isClosing: true });

export function setLayerTouchPassthrough(layerId: string, touchPassthrough: boolean): void {
  const layer = useLayersStore.getState().layersById[layerId];
  if (layer && Boolean(layer.touchPassthrough) !== touchPassthrough) change(layerId, { touchPassthrough });
}

export function setLayerStealsFocus(layerId: string, shouldLayerStealFocusIfTopmost: boolean): void {
  const layer = useLayersStore.getState().layersById[layerId];
  if (layer && layer.shouldLayerStealFocusIfTopmost !== shouldLayerStealFocusIfTopmost) change(layerId, { shouldLayerStealFocusIfTopmost });
}

type Closing = { maxZIndex?: LayerZIndex; animated?: boolean; /** What must be read first stays. */ leavesUnread?: boolean };

/** Closes the layers up to that z-index, never the root. */
export function closeLayers({ maxZIndex = 'max', animated = true, leavesUnread = false }: Closing = {}): void {
  for (const { id, zIndex, staysOnTop } of getLayersInOrder())
    if (ZIndexValue[zIndex] <= ZIndexValue[maxZIndex] && !(leavesUnread && staysOnTop)) closeLayer(id, animated);
}

export function removeAllScheduledLayers(): void {
  const withdrawn = waiting;
  waiting = [];
  for (const { descriptor } of withdrawn) sayRemoved(descriptor);
}

/** Drops the others at once. The passcode lock stays, unless the log-out that forgets the customer says so. */
export function removeAllLayersExcept(layerId: string, { andPasscodeLock = false } = {}): void {
  remove((layer) => layer.id !== layerId && layer.id !== ROOT_LAYER_ID && (andPasscodeLock || layer.priority.id !== PASSCODE_LAYER_ID));
}
