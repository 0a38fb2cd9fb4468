import { useEffect, useRef, useState } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { EmailInput } from '@/core/ui/inputs/EmailInput';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { useValueDidUpdate } from '@/core/util/hooks';
import { customerEmailVerificationSlice } from '@/store/customer/customerEmailVerificationSlice';
import { useEmailVerificationStatus } from '@/store/onboarding/useAccountProgress';
import { useUnverifiedEmail } from './emailToVerify';
import {
  calculateRemainingEmailResendCooldown,
  concatTextWithTimer,
  useEmailVerificationCountdownTimer,
} from './emailVerificationCountdown';
import { sendVerificationEmailLoader } from './sendVerificationEmail';

const { selectLastVerificationEmailSentDate } = customerEmailVerificationSlice.selectors;
const { changeEmailAndResendVerification, resendVerificationEmail } = customerEmailVerificationSlice.actions;

export function ChangeAndResendEmailFlyoutContent({ close }: FlyoutContentProps) {
  const translate = useTranslate();
  const field = useRef<FormFieldHandle>(null);
  const current = useUnverifiedEmail();
  const [email, setEmail] = useState(current);
  const [isValid, setIsValid] = useState(true);
  const isLoading = useReduxState(selectIsLoading(sendVerificationEmailLoader));
  const lastSentDate = useReduxState(selectLastVerificationEmailSentDate);
  const { remainingCooldown, startCounter } = useEmailVerificationCountdownTimer();
  useEffect(() => startCounter(calculateRemainingEmailResendCooldown(lastSentDate)), [lastSentDate, startCounter]);

  // The page beneath says where it went.
  useValueDidUpdate(lastSentDate, () => close());

  const isVerified = useEmailVerificationStatus() === 'VERIFIED';
  useEffect(() => {
    if (isVerified) close();
  }, [close, isVerified]);

  const send = () => {
    if (isLoading || remainingCooldown > 0 || !field.current?.validate()) return;
    const address = email.trim();
    dispatch(address === current ? resendVerificationEmail() : changeEmailAndResendVerification(address));
  };
  return (
    <CoreView padding={20} paddingTop={10} gap={20}>
      <EmailInput
        ref={field}
        value={email}
        onChange={setEmail}
        onIsValidChange={setIsValid}
        editable={!isLoading}
        nativeTextInputProperties={{ onSubmitEditing: send }}
      />
      <CoreButton.Primary
        text={concatTextWithTimer(translate('UIControls.resendEmail'), remainingCooldown)}
        faded={!isValid || remainingCooldown > 0}
        loading={isLoading}
        onPress={send}
      />
    </CoreView>
  );
}
