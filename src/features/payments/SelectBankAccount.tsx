import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { QuestionHeader } from '@/core/ui/components/QuestionHeader';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { PaymentMethodAvatar } from './PaymentMethodAvatar';
import { PaymentMethodRow } from './PaymentMethodRow';

type ListProps = {
  accounts: readonly SavedDepositMethod[];
  selectedAccountId?: string;
  onItemPress: (account: SavedDepositMethod) => void;
};

/** Accounts that a bank has connected. */
export const InstantBankingAccountList = ({ accounts, selectedAccountId, onItemPress }: ListProps) => (
  <CoreView role="radiogroup">
    {accounts.map((account, index) => {
      const isSelected = account.id === selectedAccountId;
      const next = accounts[index + 1];
      return (
        <PaymentMethodRow
          key={account.id}
          type="INSTANT_BANKING"
          name={account.name}
          logoUrl={account.providerLogoUrl}
          highlight={isSelected}
          bottomSeparator={!!next && !isSelected && next.id !== selectedAccountId}
          onPress={() => onItemPress(account)}
          testID={`bank-account-${account.id}`}
        />
      );
    })}
  </CoreView>
);

type Props = { accounts: readonly SavedDepositMethod[]; isLoading: boolean; onSelect: (account: SavedDepositMethod) => unknown };

/** The body of a screen that asks which of a bank's accounts is meant. */
export function SelectBankAccount({ accounts, isLoading, onSelect }: Props) {
  const translate = useTranslate();
  const [selected, setSelected] = useState<SavedDepositMethod>();
  const logoUrl = accounts.find(({ providerLogoUrl }) => providerLogoUrl)?.providerLogoUrl;
  return (
    <CoreScrollView
      bottomActionsProps={{
        primaryButton: {
          text: translate('UIControls.next'),
          faded: !selected,
          disabled: !selected,
          loading: isLoading,
          onPress: () => (selected && !isLoading ? onSelect(selected) : undefined),
          testID: 'next-button',
        },
      }}
    >
      {logoUrl && (
        <CoreView alignItems="center" paddingTop={10}>
          <PaymentMethodAvatar paymentMethodType="INSTANT_BANKING" logoUrl={logoUrl} size={60} />
        </CoreView>
      )}
      <QuestionHeader headerText={translate('InstantBanking.choose-account')} />
      <InstantBankingAccountList
        accounts={accounts}
        selectedAccountId={selected?.id}
        onItemPress={(account) => !isLoading && setSelected(account)}
      />
    </CoreScrollView>
  );
}
