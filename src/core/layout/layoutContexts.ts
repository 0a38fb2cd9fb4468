import { createContext, useContext } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import type { ModalPresentation } from './layoutModel';
import { type LayoutRoute, closePlace } from './places';
import type { OpenOptions } from './screenProps';

/** The layout on display that a component is drawn in. */
export const LayoutRouteContext = createContext<LayoutRoute | null>(null);
export const useLayoutRoute = (): LayoutRoute | null => useContext(LayoutRouteContext);
export const useLayoutId = (): string | undefined => useLayoutRoute()?.layout.id;

/** Opens screens in the caller's own layout: from a list, the details in the column beside it. */
export function useBoundScreenOpener<P, Answer>(
  open: (params: P, options?: OpenOptions) => Answer,
): (params: P, options?: OpenOptions) => Answer {
  const from = useLayoutRoute() ?? undefined;
  return useEventCallback((params: P, options?: OpenOptions) => open(params, { ...options, from }));
}

/** False within a stack of screens, true in a cell of its own and outside any stack. */
export const IsDetachedContext = createContext(true);
export const useIsDetached = (): boolean => useContext(IsDetachedContext);

/** Another layout lies beneath this one, in the same tab or modal. */
export const IsInPushedLayoutContext = createContext(false);
export const useIsInPushedLayout = (): boolean => useContext(IsInPushedLayoutContext);

/** One header stands above all columns, and leads away from them. */
export const HasLayoutHeaderContext = createContext(false);

type ModalInfo = {
  type: ModalPresentation['type'];
  /** Set in a modal that is as high as its content. */
  autosize?: { maxHeight: number; onContentHeight: (height: number) => void };
};
export const ModalInfoContext = createContext<ModalInfo | null>(null);
export const useModalInfo = (): ModalInfo | null => useContext(ModalInfoContext);

/** @public */
export const useLayoutModalPresentationType = (): ModalPresentation['type'] | null => useModalInfo()?.type ?? null;
export const useIsInModal = (): boolean => useModalInfo() !== null;
export const useIsInFullScreenModal = (): boolean => useModalInfo()?.type === 'full-screen-modal';

/** Closes the modal that the component is in; nothing outside one. */
export function useCloseModal(): ((animated?: boolean) => void) | undefined {
  const isInModal = useIsInModal();
  const route = useLayoutRoute();
  return isInModal && route ? (animated) => closePlace(route.place, animated) : undefined;
}
