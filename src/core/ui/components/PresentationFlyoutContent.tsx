import { useMemo } from 'react';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import type { CoreButtonProps } from '../CoreButton';
import { CoreView } from '../CoreView';
import type { FlyoutButton, PresentationFlyoutProps } from './presentationFlyout';
import { PresentationView } from './PresentationView';
import { refuseUnreadPress } from './refuseUnreadPress';
import { useRoomForPicture } from './useRoomForPicture';

/** Hands the button the way to close the flyout, with an answer only if its question can have been read. `isConsent`: it says yes, where another says no. */
const useFlyoutButton = (
  button: FlyoutButton | undefined,
  close: (answer?: unknown) => void,
  isConsent = false,
): CoreButtonProps | undefined =>
  useMemo(
    () =>
      button && {
        ...button,
        onPress: () =>
          (isConsent && refuseUnreadPress()) || button.onPress?.((answer) => void ((answer && refuseUnreadPress()) || close(answer))),
      },
    [button, close, isConsent],
  );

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
  const { hasRoom, onContentLayout, onFooterLayout } = useRoomForPicture();
  return (
    <CoreView marginTop={useFlyoutPresentationStyle() === 'flyout' ? -20 : 0} onLayout={onContentLayout}>
      <PresentationView {...{ ImageComponent: hasRoom ? ImageComponent : undefined, title, subtitle, alignCenter }} />
      <FlyoutActions
        {...bottomActionsProps}
        onLayout={onFooterLayout}
        primaryButton={useFlyoutButton(primaryButton, close, secondaryButton !== undefined)}
        secondaryButton={useFlyoutButton(secondaryButton, close)}
        tertiaryButton={useFlyoutButton(tertiaryButton, close)}
      />
    </CoreView>
  );
}
