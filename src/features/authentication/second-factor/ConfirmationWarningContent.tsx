/*
 * Puts a fraud question before the confirmation code. The primary button, labelled "no", submits
 * the consent and goes on to the code; the "yes" button refuses the log-in and goes on to the
 * disallowed page. Both replace all, so the question doesn't stay behind the next screen. Until
 * then, a device event or the end of the validation time closes the page.
 */
import { useEffect } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { WarningYellowImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { useIsMounted } from '@/core/util/hooks';
import { useTimeReached } from '@/core/util/timers';
import { rememberFraudWarningConsent, useLatestConfirmation } from '../checkFor2FATrustedDeviceConfirmation';
import { useRejectDevice, useSubmit2faCodeFraudWarningConsent } from '../trustedDeviceConfirmationEndpoints';
import {
  type TrustedDeviceConfirmation,
  trustedDeviceConfirmationCodeScreen,
  trustedDeviceConfirmationDisallowedScreen,
} from '../trustedDeviceConfirmationScreens';
import { useOnCustomerDeviceInfoEvent } from '../trustedDeviceEvents';

/** Asks what a thief would have asked for. */
export function TrustedDeviceConfirmationWarningContent({
  navigation,
  useScreenContext: _useScreenContext,
  ...opened
}: ScreenProps<TrustedDeviceConfirmation>) {
  const confirmation = useLatestConfirmation(opened);
  const translate = useTranslate();
  const consent = useSubmit2faCodeFraudWarningConsent();
  const isMounted = useIsMounted();
  useOnCustomerDeviceInfoEvent(({ shouldCloseTwoFactorAuthConfirmationScreen }) => {
    if (shouldCloseTwoFactorAuthConfirmationScreen) navigation?.close();
  });
  const isOver = useTimeReached(confirmation.validationEndTime);
  // Closing is a side effect and has to wait until the render is done. If the time is already over
  // at the first render, the page closes right after it.
  useEffect(() => {
    if (isOver) navigation?.close();
  }, [isOver, navigation]);
  // The consent has to succeed before the code is shown. After a failure the error is handled and
  // the question stays, so the customer can answer again.
  const showCode = async () => {
    const result = await consent.execute({ body: { agreed: true } });
    // Closed meanwhile, by the customer or because the log-in is over.
    if (!isMounted()) return;
    if (!result.ok) return result.error.handle();
    // Comes after the check of the result, so that a consent that failed isn't remembered.
    rememberFraudWarningConsent();
    // Hands on the latest confirmation, which may differ from the one this page was opened with.
    return trustedDeviceConfirmationCodeScreen.open(confirmation, { behaviour: 'replace-all' });
  };
  // Waits for neither request: the disallowed page opens at once, whatever they answer.
  const refuse = () => {
    void useSubmit2faCodeFraudWarningConsent.execute({ body: { agreed: false } });
    // Else the warning would come back while the log-in waits.
    void useRejectDevice.execute({ query: { deviceId: confirmation.deviceRequestee?.id } });
    return trustedDeviceConfirmationDisallowedScreen.open({}, { behaviour: 'replace-all' });
  };
  return (
    <PresentationPage
      ImageComponent={WarningYellowImage}
      title={translate('TFA.trustedDevice.warning.title')}
      subtitle={translate('TFA.trustedDevice.warning.description')}
      primaryButton={{ text: translate('TFA.trustedDevice.warning.no'), loading: consent.isLoading, onPress: showCode }}
      secondaryButton={{ text: translate('TFA.trustedDevice.warning.yes'), onPress: refuse }}
    />
  );
}
