/*
 * Offers two ways to show that a bank account is one's own: through the bank, or with a document.
 * Each item opens its own screen for the same account and shows a loader while that screen is
 * being opened.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { IdVerificationVerifiedFalseImage } from '@/core/ui/images/identityImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { VerifyBankAccountOwnershipItem } from '@/features/payments/VerifyBankAccountOwnershipItem';
import { verifyBankAccountOwnershipManualScreen } from '@/features/verification/ownershipScreens';
import { verifyBankAccountOwnershipAutomaticAuthScreen } from './verifyBankAccountOwnershipScreens';

export function VerifyBankAccountOwnershipScreenContent({ bankAccountId }: ScreenProps<{ bankAccountId: string }>) {
  const t = useTranslate();
  // While this one is opening, the item for a document is disabled, so that a second press can't
  // ask for the other screen meanwhile. This item has no such lock, only its own loader.
  const atBank = verifyBankAccountOwnershipAutomaticAuthScreen.useOpen({ bankAccountId });
  const byDocument = verifyBankAccountOwnershipManualScreen.useOpen({ bankAccountId });
  return (
    <CoreScrollView>
      <PresentationView ImageComponent={IdVerificationVerifiedFalseImage} title={t('payments.withdraw.bank-account-verification.choose')} />
      <CoreView paddingHorizontal={DefaultScrollViewPadding} gap={10}>
        <VerifyBankAccountOwnershipItem type="automatic" loading={atBank.isLoading} onPress={() => atBank.open()} />
        <VerifyBankAccountOwnershipItem
          type="manual"
          loading={byDocument.isLoading}
          disabled={atBank.isLoading}
          onPress={() => byDocument.open()}
        />
      </CoreView>
    </CoreScrollView>
  );
}
