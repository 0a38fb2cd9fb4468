/*
 * Shows how the last proof of a card or bank account ended, from a summary that the opener has
 * already fetched. The status decides the look, the title and the button; feedback and the name of
 * the payment method shape the description. An UNVERIFIED proof offers the upload screens again,
 * and the other statuses only close the page.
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

/**
 * The keys are the statuses this page can show: a further status needs an entry here, or the
 * lookup gives no state.
 */
const states = { UNVERIFIED: 'refused', VERIFYING: 'waiting', VERIFIED: 'done' } as const;

export function StatusScreenContent({ type, paymentMethodId, summary, navigation }: Props) {
  const t = useTranslate();
  const { verificationStatus: status, feedback, documentsRequested, name } = summary;
  const reason = feedback ? t(`payments.withdraw.verification.feedback.${feedback}`) : undefined;
  // The specific reason wins over the general text. For a card named 1234 this description is then
  // wrapped in the "about" text under the name "•• 1234"; an account's name goes in unchanged, and
  // without a name the description stands alone.
  const description = reason ?? getDescriptionForVerificationStatus(status, type, t);
  const sendAnother = () =>
    type === 'BANK'
      ? verifyBankAccountOwnershipManualScreen.open({ bankAccountId: paymentMethodId })
      : verifyCardOwnershipScreen.open({ paymentMethodId, preferCardPhotos: documentsRequested });
  return (
    <ResultPage
      state={states[status]}
      title={status === 'UNVERIFIED' ? t('payments.verification.refused.title') : getTitleForVerificationStatus(status, type, t)}
      // Nobody may have asked for this page: it says which of their cards or accounts it is about.
      description={name ? t('payments.verification.about', { name: type === 'CARD' ? `•• ${name}` : name, description }) : description}
      button={
        status === 'UNVERIFIED'
          ? { text: t('identity-verification.re-upload-document'), onPress: sendAnother }
          : { text: t('UIControls.OK'), onPress: () => navigation?.close() }
      }
    />
  );
}
