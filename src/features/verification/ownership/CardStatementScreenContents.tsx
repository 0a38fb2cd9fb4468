/*
 * Gives the content of two consecutive screens that prove a card with a bank statement: the first
 * explains what is needed and its button opens the second, which uploads the page as a
 * TRANSACTION_STATEMENT for the same paymentMethodId.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { verifyCardOwnershipBankStatementUploadScreen } from '../ownershipScreens';
import { InstructionsPage } from './InstructionsPage';
import { UploadPage } from './UploadPage';

type Props = ScreenProps<{ paymentMethodId: string }>;

export function InstructionsScreenContent({ paymentMethodId }: Props) {
  const t = useTranslate();
  const upload = verifyCardOwnershipBankStatementUploadScreen.useOpen({ paymentMethodId });
  return <InstructionsPage text={t('payments.verification.card-bank-statement-instructions')} onNext={upload} />;
}

export const UploadScreenContent = ({ paymentMethodId, navigation }: Props) => (
  <UploadPage type="CARD" paymentMethodId={paymentMethodId} subtype="TRANSACTION_STATEMENT" navigation={navigation} />
);
