/*
 * Asks the customer to allow push notifications and goes back once a choice is made. For as long
 * as the screen is mounted, a suspend reason stays registered in the notifications slice. The
 * inner component asks the phone for permission, stores the answer through setPermission and, if
 * the customer had refused before and the answer is still no, sends them to the phone's settings.
 */
import { useEffect } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PriceAlertBigImage } from '@/core/ui/images/investingImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { runUnlocked } from '@/features/verification/runUnlocked';
import { askForNotifications } from '@/platform/permissions';
import { openPhoneSettings } from '@/platform/phoneSettings';
import { notificationsSlice } from '@/store/customer/notificationsSlice';
import { getPermissionStatus, permissionsSlice } from '@/store/customer/permissionsSlice';

/**
 * Adding and removing must use the same text, or the reason would outlive the screen.
 */
const REASON = 'modal-shown';

export function PushNotificationPermissionsScreenContent({ navigation }: ScreenProps) {
  const addSuspendReason = useReduxAction(notificationsSlice.actions.addSuspendReason);
  const removeSuspendReason = useReduxAction(notificationsSlice.actions.removeSuspendReason);
  useEffect(() => {
    addSuspendReason(REASON);
    // The cleanup runs on unmount, so the reason also goes when the customer leaves without
    // pressing a button.
    return () => removeSuspendReason(REASON);
  }, [addSuspendReason, removeSuspendReason]);
  return <PushNotificationPermissions onChoiceMade={() => navigation?.goBack()} />;
}

function PushNotificationPermissions({ onChoiceMade }: { onChoiceMade: () => void }) {
  const translate = useTranslate();
  const setPermission = useReduxAction(permissionsSlice.actions.setPermission);
  // Read at render, so inside allow it still holds the status from before the request, even after
  // setPermission has stored a new one. A first refusal therefore just closes the screen; a
  // repeated one leads to the phone's settings.
  const wasRefused = useReduxState((store: PermissionsState) => getPermissionStatus(store, 'pushNotifications')) === 'denied';
  const allow = async () => {
    const status = await runUnlocked(askForNotifications);
    // Without a status there is nothing to store, and the stored permission stays as it was; the
    // screen closes all the same.
    if (status) setPermission({ type: 'pushNotifications', status, sourceUI: 'dialog' });
    // Phones ask only once.
    if (wasRefused && status === 'denied') await openPhoneSettings();
    onChoiceMade();
  };
  return (
    <PresentationPage
      ImageComponent={PriceAlertBigImage}
      title={translate('notifications.permission.title')}
      subtitle={translate('notifications.permission.description')}
      primaryButton={{ text: translate('notifications.permission.allow'), onPress: allow, testID: 'allow-notifications' }}
      secondaryButton={{ text: translate('UIControls.notNow'), onPress: onChoiceMade }}
    />
  );
}

type PermissionsState = Parameters<typeof getPermissionStatus>[0];
