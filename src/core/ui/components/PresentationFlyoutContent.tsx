import { useMemo, useState } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import type { CoreButtonProps } from '../CoreButton';
import { CoreView } from '../CoreView';
import type { FlyoutButton, PresentationFlyoutProps } from './presentationFlyout';
import { PresentationView } from './PresentationView';

/** Hands the button the way to close the flyout. */
const useFlyoutButton = (button: FlyoutButton | undefined, close: (answer?: unknown) => void): CoreButtonProps | undefined =>
  useMemo(() => button && { ...button, onPress: () => button.onPress?.(close) }, [button, close]);

export function PresentationFlyoutContent({
  close,
  ImageComponent,
  title,
  subtitle,
  alignCenter,
  primaryButton,
  secondaryButton,
  tertiaryButton,
  ...bottomActionsProps
}: FlyoutContentProps<PresentationFlyoutProps>) {
  const room = useContainerDimensions().height;
  const [heights, setHeights] = useState({ words: 0, buttons: 0 });
  // Better no picture than words that nobody sees.
  const isTight = heights.words + heights.buttons > room;
  return (
    <CoreView
      marginTop={useFlyoutPresentationStyle() === 'flyout' ? -20 : 0}
      onLayout={({ nativeEvent: { layout } }) => isTight || setHeights(({ buttons }) => ({ words: layout.height, buttons }))}
    >
      <PresentationView {...{ ImageComponent: isTight ? undefined : ImageComponent, title, subtitle, alignCenter }} />
      <FlyoutActions
        {...bottomActionsProps}
        onLayout={({ nativeEvent: { layout } }) => setHeights(({ words }) => ({ words, buttons: layout.height }))}
        primaryButton={useFlyoutButton(primaryButton, close)}
        secondaryButton={useFlyoutButton(secondaryButton, close)}
        tertiaryButton={useFlyoutButton(tertiaryButton, close)}
      />
    </CoreView>
  );
}
