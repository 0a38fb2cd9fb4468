/*
 * Shows payment methods in the forms the app draws them: a list of saved and new choices,
 * selectable tiles, and a logo with an avatar for each method type. The list runs on fixed sample
 * data made by two small builders. Only the first two tiles respond to presses, through one
 * selected name held in local state.
 */
import { useState } from 'react';
import { DepositMethodTypeSchema, type SavedDepositMethod } from '@/core/schemas/depositMethods';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import type { DepositMethodChoice } from '@/features/payments/depositMethodChoice';
import { DepositMethodItems } from '@/features/payments/DepositMethodItems';
import { PaymentMethodAvatar } from '@/features/payments/PaymentMethodAvatar';
import { DepositMethodTile, PaymentMethodLogo } from '@/features/payments/PaymentMethodDetails';

const noop = () => {};
/**
 * Uses the name as the id too, so two saved samples need different names to stay distinguishable.
 * Expired is false unless passed, as it is for "0007".
 */
const save = (type: SavedDepositMethod['type'], name: string, expired = false): DepositMethodChoice => ({
  type: 'saved',
  method: { providerId: 1, id: name, type, name, providerLogoUrl: null, expired },
  supportsRecurring: true,
});
/**
 * Builds the other variant of the choice union. Its type "new" is what getFeeText tests, so these
 * rows get the fee text and saved ones get undefined.
 */
const offer = (name: 'NEW_CARD' | 'BANK'): DepositMethodChoice => ({
  type: 'new',
  method: { providerId: 2, name, supportedCurrencies: ['GBP'], hasFee: false, supportsRecurring: true },
});
const choices = [
  save('VISA', '4242'),
  save('BANK', 'GB29 NWBK 6016 1331 9268 19'),
  save('MC', '0007', true),
  offer('NEW_CARD'),
  offer('BANK'),
];

export function PaymentsSection() {
  // Holds the name of the chosen tile, so at most one of the two mapped tiles is selected. The
  // expired tile is given no selected prop and stays out of this.
  const [selected, setSelected] = useState('4242');
  return (
    <CoreScrollView contentContainerStyle={{ paddingBottom: 20, gap: 20 }}>
      <DepositMethodItems
        depositMethods={choices}
        onItemPress={noop}
        getFeeText={({ type }) => (type === 'new' ? '0.7% fee' : undefined)}
      />
      <CoreView gap={10} marginHorizontal={20} role="radiogroup">
        {['4242', '0007'].map((name) => (
          <DepositMethodTile key={name} type="VISA" name={name} selected={selected === name} onPress={() => setSelected(name)} />
        ))}
        <DepositMethodTile type="GOOGLE_PAY" name="1881" expired onPress={noop} />
      </CoreView>
      <GroupHeader title="Marks" />
      <CoreView flexDirection="row" flexWrap="wrap" gap={12} marginHorizontal={20}>
        {DepositMethodTypeSchema.options.map((type) => (
          <CoreView key={type} gap={6} alignItems="center" width={75}>
            <PaymentMethodLogo paymentMethodType={type} place="button" />
            <PaymentMethodAvatar paymentMethodType={type} size={40} />
          </CoreView>
        ))}
      </CoreView>
    </CoreScrollView>
  );
}
