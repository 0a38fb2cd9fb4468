import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { usePaymentMethodVerificationStatusTextColor } from './paymentMethodVerification';
import type { PaymentMethodVerificationStatus } from './withdrawalMethods';

type Props = {
  expired?: boolean;
  verifiable: boolean;
  verificationStatus: PaymentMethodVerificationStatus;
  /** Else only what is still to be done is said. */
  showVerified?: boolean;
  /** As it is shown. */
  withdrawalLimit?: string;
};

/** What holds a payment method back, under its name. */
export function PaymentItemDetails({ expired, verifiable, verificationStatus, showVerified, withdrawalLimit }: Props) {
  const t = useTranslate();
  const statusColor = usePaymentMethodVerificationStatusTextColor(verificationStatus);
  if (expired) return <CoreText.Caption color="negative">{t('SavedPaymentMethods.expired')}</CoreText.Caption>;
  const limit = withdrawalLimit && (
    <CoreText.Caption plain monospacedDigits color="text1">
      {withdrawalLimit}
    </CoreText.Caption>
  );
  if (!verifiable || (verificationStatus === 'VERIFIED' && !showVerified)) return limit || null;
  return (
    <CoreText.Caption color={statusColor} testID="verification-status">
      {t(`withdrawal.verification-status.${verificationStatus}`)}
      {limit && <CoreText.Caption color="text1"> • </CoreText.Caption>}
      {limit}
    </CoreText.Caption>
  );
}
