/*
 * Turns a verification summary into a result page. The status picks the look and the button, while
 * feedback, if there is some, replaces the general texts with the reason. An UNVERIFIED proof
 * leads back to the upload screens of its type; the other statuses only close the page.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { ResultPage } from '@/core/ui/pages/ResultPage';
import {
  type PaymentMethodVerificationDocumentSummary,
  type PaymentMethodVerificationType,
  getDescriptionForVerificationStatus,
  getTitleForVerificationStatus,
} from '@/features/payments/paymentMethodVerification';
import { verifyBankAccountOwnershipManualScreen, verifyCardOwnershipScreen } from '../ownershipScreens';

type Props = ScreenProps<{
  type: PaymentMethodVerificationType;
  paymentMethodId: string;
  summary: PaymentMethodVerificationDocumentSummary;
}>;

const states = { UNVERIFIED: 'refused', VERIFYING: 'waiting', VERIFIED: 'done' } as const;

export function StatusScreen({ type, paymentMethodId, summary, navigation }: Props) {
  const t = useTranslate();
  const { verificationStatus: status, feedback, documentsRequested } = summary;
  // The feedback code is the tail of a translation key, so a new code needs a text of its own.
  // Without feedback, reason stays undefined and the texts for the status are used.
  const reason = feedback ? t(`payments.withdraw.verification.feedback.${feedback}`) : undefined;
  // For BANK the same id travels on as bankAccountId.
  const sendAnother = () =>
    type === 'BANK'
      ? verifyBankAccountOwnershipManualScreen.open({ bankAccountId: paymentMethodId })
      : verifyCardOwnershipScreen.open({ paymentMethodId, preferCardPhotos: documentsRequested });
  return (
    <ResultPage
      state={states[status]}
      title={reason ? t('payments.verification.refused.title') : getTitleForVerificationStatus(status, type, t)}
      description={reason ?? getDescriptionForVerificationStatus(status, type, t)}
      button={
        status === 'UNVERIFIED'
          ? { text: t('identity-verification.re-upload-document'), onPress: sendAnother }
          : { text: t('UIControls.OK'), onPress: () => navigation?.close() }
      }
    />
  );
}
