import { createContext, useContext } from 'react';
import type { LayerPriority, LayerZIndex } from './layers';
import type { LocalStorageNavigationStackPersister } from './navigationStacks';
import type { LayoutRoute } from './places';
import type { Params } from './registry';

export type BackEvent = {
  /** The whole modal is being closed rather than one step undone. */
  isClosingWholeGroup: boolean;
  /** Stops the way back; without it, the way back goes on once the handlers have returned. */
  abort: () => void;
  /** Takes the way back that was stopped. */
  continue: () => void;
};

export type ScreenNavigation = {
  /** Closes the layer that the screen is in. */
  close: () => void;
  /** From the only screen of a modal it closes the modal. */
  goBack: (count?: number | 'max') => void;
  /** For a screen whose record is gone: it goes also from beneath others, where `goBack` would take the topmost. */
  leave: () => void;
  setParams: (params: Params) => void;
  /** `isAskedWhenCovered`: also when the whole modal is closed from a screen above, with what was typed here. */
  addBackHandler: (handler: (event: BackEvent) => void, options?: { isAskedWhenCovered?: boolean }) => () => void;
  /** 0 for the first screen of a modal or flow. */
  indexInStack: number;
  screenId: string;
};

/** Its `id` is that of this one screen: two with the same content may be on display. */
export type UseScreenContext<Context> = () => [context: Context & { id: string }, setContext: (changes: Partial<Context>) => void];

export type ScreenProps<P extends object = Params, Context extends object = Params> = P & {
  /** Absent for a screen in a cell of its own. */
  navigation?: ScreenNavigation;
  /** Shared by the content and the header of this one screen. */
  useScreenContext: UseScreenContext<Context>;
};

export type OpenOptions = {
  /**
   * Where it is shown. "drill-or-modal", the default: in a stack on display that links the screen, else in a modal of its own.
   * "drill-or-abort": only in such a stack; "drill-no-duplicate": and only when it isn't in there; "topmost-or-abort": only in the topmost layer's.
   */
  strategy?: 'modal' | 'drill-or-modal' | 'drill-or-abort' | 'drill-no-duplicate' | 'topmost-or-abort';
  /**
   * How it enters the stack: "push" unless said otherwise; "navigate" returns to one that is there. "fill": nobody has asked for it, and
   * it only fills the column beside a list until customers open something there.
   */
  behaviour?: 'navigate' | 'push' | 'replace' | 'replace-all' | 'reset' | 'fill';
  /** Opens the screen's layout of that name as a whole. */
  withLayout?: string;
  modalLayerPriority?: LayerPriority;
  zIndex?: LayerZIndex;
  onModalWillOpen?: () => void;
  onModalWillClose?: () => void;
  onModalDidClose?: () => void;
  disableAnimation?: boolean;
  /** The layout that the opener belongs to: nothing else takes the screen. See `useBoundScreenOpener`. */
  from?: LayoutRoute;
  /** Keeps what is opened above it in the modal, and opens that again the next time. */
  navigationStackPersister?: LocalStorageNavigationStackPersister;
};

export type OpenInfo = OpenOptions & {
  navigationStackPersistence?: { isRestoring: boolean; screensCount: number; screenIndex: number };
};

const ScreenPropsContext = createContext<ScreenProps | null>(null);
export const ScreenPropsProvider = ScreenPropsContext.Provider;

/** The properties of the surrounding screen; null outside any. */
export const useOptionalScreenProps = <P extends object = Params>(): ScreenProps<P> | null =>
  useContext(ScreenPropsContext) as ScreenProps<P> | null;

export function useScreenProps<P extends object = Params>(): ScreenProps<P> {
  const props = useOptionalScreenProps<P>();
  if (!props) throw new Error('useScreenProps is called outside a screen');
  return props;
}

export function useScreenContext<Context extends object>(): ReturnType<UseScreenContext<Context>> {
  return (useScreenProps() as unknown as ScreenProps<Params, Context>).useScreenContext();
}
