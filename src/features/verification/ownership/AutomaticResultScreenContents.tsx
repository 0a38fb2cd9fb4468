/*
 * Shows how an automatic check of a bank account ended. Success is a plain result page whose
 * button closes the flow. Failure explains the error and offers the manual route with a document
 * for the same account, while its bottom button goes back instead of closing.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { NegativeImage } from '@/core/ui/images/outcomeImages';
import { ResultPage } from '@/core/ui/pages/ResultPage';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { VerifyBankAccountOwnershipItem } from '@/features/payments/VerifyBankAccountOwnershipItem';
import { verifyBankAccountOwnershipManualScreen } from '../ownershipScreens';

export function AutomaticSuccessScreenContent({ navigation }: ScreenProps) {
  const t = useTranslate();
  return (
    <ResultPage
      state="done"
      title={t('payments.withdraw.instant-banking.verification-success')}
      button={{ text: t('UIControls.OK'), onPress: () => navigation?.close() }}
    />
  );
}

/**
 * `error` becomes part of a translation key. That key is listed first and the INTERNAL_ERROR text
 * second, as the one to fall back on for a code without words of its own.
 */
export function AutomaticFailScreenContent({ navigation, bankAccountId, error }: ScreenProps<{ bankAccountId: string; error: string }>) {
  const t = useTranslate();
  // With 'replace' the manual route takes the place of this failed result instead of being put on
  // top of it.
  const byDocument = verifyBankAccountOwnershipManualScreen.useOpen(
    { bankAccountId },
    { strategy: 'drill-no-duplicate', behaviour: 'replace' },
  );
  return (
    <CoreScrollView
      bottomActionsProps={{ primaryButton: { text: t('UIControls.back'), onPress: () => navigation?.goBack('max') } }}
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding }}
    >
      <PresentationView
        ImageComponent={NegativeImage}
        title={t('payments.withdraw.instant-banking.verification-failed')}
        subtitle={t([`payments.withdraw.instant-banking.error.${error}`, 'payments.withdraw.instant-banking.error.INTERNAL_ERROR'])}
      />
      <VerifyBankAccountOwnershipItem type="manual" loading={byDocument.isLoading} onPress={() => byDocument.open()} />
    </CoreScrollView>
  );
}
