import { useEffect } from 'react';
import { toPlainText } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIsFocusedRef } from '@/core/layout/screenFocus';
import type { ScreenProps } from '@/core/layout/screenProps';
import { showAlert } from '@/core/ui/components/alerts';
import { showToast } from '@/core/ui/components/showToast';
import { EmailImage } from '@/core/ui/images/identityImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { Time, delay } from '@/core/util/time';
import { canOpenInbox, openInbox } from '@/platform/mail';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { useEmailVerificationStatus } from '@/store/onboarding/useAccountProgress';
import { changeAndResendEmailFlyout } from '../verifyEmailScreen';
import { useUnverifiedEmail } from './emailToVerify';

/** So that it stands over the sheet that opens. */
const TOAST_DELAY = Time.SECOND;
/** The link may have been opened on another device. On this one it has closed the screen by then, and says itself how it went. */
const LINK_PATIENCE = Time.SECOND;

export function VerifyEmailContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  const email = useUnverifiedEmail();
  const isVerified = useEmailVerificationStatus() === 'VERIFIED';
  const isOnDisplay = useIsFocusedRef({ ignoreAppStateChanges: true });
  useEffect(() => {
    if (!isVerified) return;
    void delay(LINK_PATIENCE).then(() => {
      const isToldByLink = !isOnDisplay.current;
      navigation?.close();
      // What the customer was about to do goes on.
      accountProgress.open({ sourceUI: 'email-verified', shouldSchedule: true });
      if (!isToldByLink) void delay(TOAST_DELAY).then(() => showToast(translate('verify-email.success.title')));
    });
  }, [isVerified, isOnDisplay, navigation, translate]);

  const open = () =>
    openInbox({
      title: translate('verify-email.inbox.title'),
      message: translate('verify-email.inbox.message'),
      cancelLabel: translate('UIControls.cancel'),
    }).catch(() => showAlert(translate('verify-email.inbox.missing')));
  const resend = { text: translate('verify-email.resend.button'), onPress: changeAndResendEmailFlyout.useOpen() };
  return (
    <PresentationPage
      ImageComponent={EmailImage}
      title={translate('verify-email.title')}
      subtitle={translate('verify-email.description', { email: { markup: `<ac>${toPlainText(email)}</ac>` } })}
      primaryButton={canOpenInbox ? { text: translate('verify-email.inbox.button'), onPress: open } : undefined}
      secondaryButton={resend}
    />
  );
}
