import { type ComponentType } from 'react';
import { type Result, err, ok } from '@/core/util/result';
import { type LayerPriority, type LayerProps, type LayerZIndex, ModalLayerZIndex, addLayer } from './layers';
import {
  DefaultModalPresentationOptions,
  type LayoutDescriptor,
  type ModalPresentation,
  type ModalPresentationOptions,
  getLeadingScreenId,
} from './layoutModel';
import { type LocalStorageNavigationStackPersister, startPersistingStack } from './navigationStacks';
import { type Place, createPlace, getFocusedPlaces, getTopLayout, removePlace } from './places';
import { type Params, registry } from './registry';
import { getWindowDimensions } from './windowMetrics';
import { type Size, resolveCondition } from './windowThresholds';

export const getResolvedModalPresentationOptions = (options: ModalPresentationOptions | undefined, window: Size): ModalPresentation =>
  resolveCondition<ModalPresentation>(options ?? DefaultModalPresentationOptions, window);

export type ModalContentProps = {
  getPlace: () => Place;
  presentationOptions?: ModalPresentationOptions;
  onWillOpen?: () => void;
  onWillClose?: () => void;
};

let ModalContent: ComponentType<ModalContentProps & LayerProps> | undefined;
/** What draws a modal draws screens, which open modals: it hands itself in. */
export const setModalContent = (component: typeof ModalContent): void => void (ModalContent = component);

type Modal = { layout: LayoutDescriptor; place?: Place; close: (animated?: boolean) => void };
const modals = new Set<Modal>();

/** The modal on top, when it presents this layout. A loader or a flyout may lie over it. */
export function getTopmostModal(layoutId: string): Place | undefined {
  const [top] = getFocusedPlaces();
  return [...modals].find(({ layout, place }) => layout.id === layoutId && place === top)?.place;
}

export function closeModalsOf(screenId: string): void {
  for (const { layout, close } of [...modals]) if (getLeadingScreenId(layout.id) === screenId) close();
}

/** A page that couldn't enter the form which it takes the place of, because something else lies above that, lets nobody send it again. */
export function closeModalsReplacedBy(screenId: string, ownPlace: Place): void {
  for (const { place, close } of [...modals]) {
    if (place && place !== ownPlace && getTopLayout(place).layout.links.screens.includes(screenId)) close(false);
  }
}

/** Answers once the layer is there, or won't ever come. */
export function openLayoutInNewLayer({
  layoutId,
  params = {},
  zIndex = ModalLayerZIndex,
  priority,
  opener,
  onLayerWillOpen,
  onLayerWillClose,
  onLayerDidClose,
  navigationStackPersister,
  setClose = () => {},
}: {
  layoutId: string;
  params?: Params;
  zIndex?: LayerZIndex;
  priority?: LayerPriority;
  opener?: unknown;
  onLayerWillOpen?: () => void;
  onLayerWillClose?: () => void;
  onLayerDidClose?: () => void;
  navigationStackPersister?: LocalStorageNavigationStackPersister;
  /** Gets what closes the modal, or withdraws it while it waits for its turn. */
  setClose?: (close: () => void) => void;
}): Promise<Result<Place, 'NavigationFailed'>> {
  const layout = registry.getLayout(layoutId);
  if (!layout || !ModalContent) {
    console.warn(
      `[Layout] A layout is required to open a screen modally, and a layout with id "${layoutId}" was not found. Does your screen define a layout during registration?`,
    );
    return Promise.resolve(err('NavigationFailed'));
  }
  const presentation = getResolvedModalPresentationOptions(layout.modalPresentationOptions, getWindowDimensions());
  const component = ModalContent;
  return new Promise((resolve) => {
    const modal: Modal = { layout, close: () => {} };
    let stopPersisting: (() => void) | undefined;
    // All layers may go at once, without an animation that would say so.
    let isClosing = false;
    const sayWillClose = () => {
      if (!isClosing) onLayerWillClose?.();
      isClosing = true;
    };
    modals.add(modal);
    setClose(() => modal.close());
    modal.close = addLayer<ModalContentProps>({
      component,
      props: {
        getPlace: () => modal.place as Place,
        presentationOptions: layout.modalPresentationOptions,
        onWillOpen: onLayerWillOpen,
        onWillClose: sayWillClose,
      },
      zIndex,
      priority,
      opener,
      animationConfig: { autoOpen: false },
      // A card in the middle leaves the screens around it in use.
      shouldLayerStealFocusIfTopmost: presentation.type === 'full-screen-modal',
      onAdded(layerId) {
        modal.place = createPlace({ layerId }, layout, params);
        if (navigationStackPersister) stopPersisting = startPersistingStack(modal.place, navigationStackPersister);
        resolve(ok(modal.place));
      },
      onRemoved() {
        modals.delete(modal);
        stopPersisting?.();
        if (modal.place) {
          removePlace(modal.place);
          sayWillClose();
          onLayerDidClose?.();
        }
        resolve(err('NavigationFailed'));
      },
    });
  });
}
