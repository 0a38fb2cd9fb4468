import { useEffect } from 'react';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { CoreView } from '@/core/ui/CoreView';
import { ProfileSelfieImage } from '@/core/ui/images/identityImages';
import { Loader } from '@/core/ui/Loader';
import { useEventCallback } from '@/core/util/hooks';
import type { IdentityCheck, IdentityCheckOutcome } from '@/platform/identityCheck';
import { runCheck } from './provider-checks/runCheck';

/** What is seen before and after the provider's check. */
export const IdentityCheckPicture = () => (
  <CoreView flexGrow={1} minHeight={360} alignItems="center" justifyContent="center" gap={40} nativeID="onfido-container">
    <ProfileSelfieImage />
    <Loader flex="unset" indicatorSize="large" />
  </CoreView>
);

type Props = {
  check: IdentityCheck;
  /** By whoever asked for the check. */
  isFailureShown?: boolean;
  onResult: (outcome: IdentityCheckOutcome) => void;
};

/** Waits behind the provider's check. Who didn't finish it is back where they began it. */
export function IdentityCheckContent({ check, isFailureShown, onResult }: Props) {
  const navigation = useOptionalScreenProps()?.navigation;
  const run = useEventCallback(async () => {
    const outcome = await runCheck(check, { isFailureShown });
    if (outcome !== 'done') navigation?.goBack();
    onResult(outcome);
  });
  useEffect(() => void run(), [run]);
  return <IdentityCheckPicture />;
}
