import { useEffect } from 'react';
import type { ViewInstance } from 'react-native';
import { PortalProvider } from '@/core/ui/Portal';
import type { LayerProps } from '../layers';
import { useWindowDimensions } from '../windowMetrics';
import type { AnchorOptions } from './anchoredPlacement';
import { FlyoutPanel } from './FlyoutPanel';
import { resolveFlyoutPresentation } from './flyoutPresentation';
import type { FlyoutContentProps, FlyoutRegistration } from './registerFlyout';
import { FlyoutPresentationContext } from './useFlyoutPresentationStyle';

export type FlyoutProps = {
  registration: FlyoutRegistration;
  contentProps: FlyoutContentProps;
  shouldAvoidKeyboard: boolean;
  anchor?: ViewInstance;
  anchorOptions?: AnchorOptions;
};

/** The layer of a flyout. When the window changes, its presentation does too, and its content keeps its state. */
export function Flyout({ layerId, setLayerTouchPassthrough, anchor, ...props }: FlyoutProps & LayerProps) {
  const window = useWindowDimensions();
  const presentation = resolveFlyoutPresentation(props.registration.layout, window, anchor !== undefined);
  const isAnchored = presentation.type === 'anchored';
  useEffect(() => setLayerTouchPassthrough(isAnchored), [isAnchored, setLayerTouchPassthrough]);

  const isLost = isAnchored && !anchor;
  useEffect(() => {
    if (isLost) console.warn("[Flyout] Panic! Tried to present flyout as anchored without archor ref and fallback didn't work");
  }, [isLost]);
  if (isLost) return null;
  return (
    <FlyoutPresentationContext.Provider value={presentation.type}>
      <PortalProvider>
        <FlyoutPanel {...props} layerId={layerId} anchor={anchor} presentation={presentation} />
      </PortalProvider>
    </FlyoutPresentationContext.Provider>
  );
}
