/*
 * Lets the customer pick another method, and with it a currency, for the running deposit. Once the
 * methods have loaded they are grouped by currency, and the currency picked here stays local until
 * a method is chosen. A choice then either updates the deposit and goes back, or leads into a flow
 * of its own.
 */
import { useState } from 'react';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { EmptyArray } from '@/core/util/empty';
import { DepositCurrenciesList } from '@/features/payments/DepositCurrenciesList';
import { type DepositMethodChoice, getDepositMethodType } from '@/features/payments/depositMethodChoice';
import { DepositMethods } from '@/features/payments/DepositMethods';
import { useDepositMethodsGrouping } from '@/features/payments/useDepositMethodsGrouping';
import { depositBankTransferScreen } from '../bank-transfer/moreDepositScreens';
import { connectBankForDeposit } from '../connect-bank/connectBankForDeposit';
import { useLogDepositStep } from '../logging/depositLogging';
import { openDepositMoveFunds } from '../move-funds/openDepositMoveFunds';
import { setDepositMethod, useDepositAmount, useDepositCurrency } from '../paying/depositFlowStore';
import { type LoadedDepositMethods, WithDepositMethods } from './WithDepositMethods';

/**
 * Kept outside the component so that the grouping hook gets the same object on each render.
 */
const none = {};

export function ChangeDepositMethodScreenContent({ navigation }: ScreenProps) {
  useLogDepositStep('methods');
  return <WithDepositMethods category="deposit">{(loaded) => <Methods {...loaded} navigation={navigation} />}</WithDepositMethods>;
}

function Methods({ navigation, ...loaded }: Pick<ScreenProps, 'navigation'> & LoadedDepositMethods) {
  const amount = useDepositAmount() ?? 0;
  const depositCurrency = useDepositCurrency();
  const [chosenCurrency, setChosenCurrency] = useState(depositCurrency);
  const { depositMethodsGroupsByCurrency } = useDepositMethodsGrouping(loaded.depositMethods, EmptyArray, none);
  const currencies = [...depositMethodsGroupsByCurrency.keys()];
  // Without a currency in the deposit, the first group's is used; with no groups either, nothing
  // is drawn.
  const currency = chosenCurrency ?? currencies[0];
  if (!currency) return null;

  // Moving funds, bank transfers and newly connected banks open their own flows and leave the
  // deposit's method as it was. A saved instant banking method falls through and is set like a
  // card.
  const choose = (choice: DepositMethodChoice) => {
    const type = getDepositMethodType(choice);
    if (type === 'MOVE_FUNDS') return openDepositMoveFunds();
    if (type === 'BANK') return depositBankTransferScreen.open({ currency });
    if (type === 'INSTANT_BANKING' && choice.type === 'new') return connectBankForDeposit(currency);
    setDepositMethod(choice, currency);
    navigation?.goBack();
  };
  // The amount belongs to the deposit's currency. With 100 entered in EUR, picking GBP passes 0,
  // since 100 would mean another sum there.
  return (
    <CoreScrollView contentContainerStyle={{ paddingTop: 10, gap: 10 }}>
      <DepositCurrenciesList currencies={currencies} selectedCurrency={currency} onChange={setChosenCurrency} />
      <DepositMethods
        {...loaded}
        depositCurrency={currency}
        depositAmount={currency === depositCurrency ? amount : 0}
        onDepositMethodPress={choose}
      />
    </CoreScrollView>
  );
}
