import { useCallback } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { PaymentMethodAvatar } from '@/features/payments/PaymentMethodAvatar';

type Props = { bankAccount: Pick<SavedDepositMethod, 'name' | 'providerLogoUrl'> };

export function BankAccountSavedFlyoutContent({ bankAccount, close }: FlyoutContentProps<Props>) {
  const translate = useTranslate();
  const { name, providerLogoUrl } = bankAccount;
  const Account = useCallback(() => <AccountRow name={name} logoUrl={providerLogoUrl} />, [name, providerLogoUrl]);
  return (
    <>
      <PresentationView
        ImageComponent={Account}
        title={translate('payments.bank-account-saved')}
        subtitle={translate('payments.instant-bank-transfers-disclaimer')}
      />
      <FlyoutActions primaryButton={{ text: translate('UIControls.gotIt'), onPress: () => close(), testID: 'next-button' }} />
    </>
  );
}

function AccountRow({ name, logoUrl }: { name: string; logoUrl?: string | null }) {
  return (
    <CoreRow alignSelf="stretch" gap={12} padding={15} borderWidth={1} borderColor="stroke" borderRadius={15}>
      <PaymentMethodAvatar paymentMethodType="INSTANT_BANKING" logoUrl={logoUrl} size={40} />
      <CoreText.DescriptionRegular plain monospacedDigits flex={1} numberOfLines={1} ellipsizeMode="middle" lineHeight="compact">
        {name}
      </CoreText.DescriptionRegular>
      <Icon name="check-size-default" size={24} color="brand" />
    </CoreRow>
  );
}
