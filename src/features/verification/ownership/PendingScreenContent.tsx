/*
 * Tells the customer that the proof is being checked, with texts chosen by the kind of payment
 * method; the status is fixed to VERIFYING because this page follows a successful upload and
 * fetches nothing itself.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { ResultPage } from '@/core/ui/pages/ResultPage';
import {
  type PaymentMethodVerificationType,
  getDescriptionForVerificationStatus,
  getTitleForVerificationStatus,
} from '@/features/payments/paymentMethodVerification';

export function PendingScreenContent({ type, navigation }: ScreenProps<{ type: PaymentMethodVerificationType }>) {
  const t = useTranslate();
  return (
    <ResultPage
      state="waiting"
      title={getTitleForVerificationStatus('VERIFYING', type, t)}
      description={getDescriptionForVerificationStatus('VERIFYING', type, t)}
      button={{ text: t('UIControls.OK'), onPress: () => navigation?.close() }}
    />
  );
}
