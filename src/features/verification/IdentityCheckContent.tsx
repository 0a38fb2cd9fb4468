import { useEffect } from 'react';
import { translate } from '@/core/l10n/translate';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { showAlert, showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { CoreView } from '@/core/ui/CoreView';
import { ProfileSelfieImage } from '@/core/ui/images/identityImages';
import { Loader } from '@/core/ui/Loader';
import { useEventCallback } from '@/core/util/hooks';
import { type IdentityCheck, type IdentityCheckOutcome, runIdentityCheck } from '@/platform/identityCheck';
import { runUnlocked } from './runUnlocked';

/** Waits behind the provider's check. Who didn't finish it is told why, and is back where they began it. */
export function IdentityCheckContent({ check, onResult }: { check: IdentityCheck; onResult: (outcome: IdentityCheckOutcome) => void }) {
  const navigation = useOptionalScreenProps()?.navigation;
  const run = useEventCallback(async () => {
    const outcome = await runUnlocked(() => runIdentityCheck(check)).catch(() => 'failed' as const);
    if (outcome !== 'done') navigation?.goBack();
    if (outcome === 'camera-refused') showAlert(translate('identity-check.camera-refused') ?? '');
    if (outcome === 'failed') showSomethingWentWrongAlert();
    onResult(outcome);
  });
  useEffect(() => void run(), [run]);
  return (
    <CoreView flexGrow={1} minHeight={360} alignItems="center" justifyContent="center" gap={40} nativeID="onfido-container">
      <ProfileSelfieImage />
      <Loader flex="unset" indicatorSize="large" />
    </CoreView>
  );
}
