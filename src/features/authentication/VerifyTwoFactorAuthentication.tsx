import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { SecuritySecurityLockImage } from '@/core/ui/images/securityImages';
import { checkTwoFactorAuthenticationStatus } from './twoFactorStatus';

/** Stands where the details of my account are shown, until the customer has given the second factor. */
export function VerifyTwoFactorAuthentication({ onSuccessfulVerification }: { onSuccessfulVerification: () => unknown }) {
  const translate = useTranslate();
  const [isLoading, setIsLoading] = useState(false);
  const verify = async () => {
    setIsLoading(true);
    const result = await checkTwoFactorAuthenticationStatus('my-account');
    if (result.ok) await onSuccessfulVerification();
    else result.error.handle();
    setIsLoading(false);
  };
  return (
    <CoreView flex={1} alignItems="center" justifyContent="center" gap={20}>
      <SecuritySecurityLockImage />
      <CoreButton.Primary width="70%" text={translate('TFA.trustedDevice.verifyItsYou.title')} loading={isLoading} onPress={verify} />
    </CoreView>
  );
}
