import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { EmptyArray } from '@/core/util/empty';
import { DepositCurrenciesList } from '@/features/payments/DepositCurrenciesList';
import { useGetAvailableDepositMethods, useGetDepositFees, useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { type DepositMethodChoice, getDepositMethodType } from '@/features/payments/depositMethodChoice';
import { DepositMethods } from '@/features/payments/DepositMethods';
import { useDepositMethodsGrouping } from '@/features/payments/useDepositMethodsGrouping';
import { connectBankForDeposit } from '../connectBankForDeposit';
import { setDepositMethod, useDepositAmount, useDepositCurrency } from '../depositFlowStore';
import { useLogDepositStep } from '../depositLogging';
import { depositBankTransferScreen } from '../moreDepositScreens';
import { openDepositMoveFunds } from '../openDepositMoveFunds';

const payload = { path: { category: 'deposit' } } as const;
const none = {};

export function ChangeDepositMethodScreen({ navigation }: ScreenProps) {
  const translate = useTranslate();
  const available = useGetAvailableDepositMethods(payload);
  const saved = useGetSavedDepositMethods(payload);
  const fees = useGetDepositFees({});
  const amount = useDepositAmount() ?? 0;
  const depositCurrency = useDepositCurrency();
  const [chosenCurrency, setChosenCurrency] = useState(depositCurrency);
  const { depositMethodsGroupsByCurrency } = useDepositMethodsGrouping(available.data ?? EmptyArray, EmptyArray, none);
  const currencies = [...depositMethodsGroupsByCurrency.keys()];
  const currency = chosenCurrency ?? currencies[0];
  useLogDepositStep('methods');

  const choose = (choice: DepositMethodChoice) => {
    const type = getDepositMethodType(choice);
    if (type === 'MOVE_FUNDS') return void openDepositMoveFunds();
    if (type === 'BANK') return void depositBankTransferScreen.open({ currency });
    if (type === 'INSTANT_BANKING' && choice.type === 'new') return void connectBankForDeposit(currency);
    setDepositMethod(choice, currency);
    navigation?.goBack();
  };

  const queries = [available, saved, fees];
  const failed = queries.filter(({ data, error }) => !data && error);
  if (failed.length > 0) {
    return (
      <Retry
        onRetry={() => void Promise.all(failed.map(({ refresh }) => refresh()))}
        isLoading={failed.some(({ isLoading }) => isLoading)}
        message={translate('Deposit.methods.failed')}
      />
    );
  }
  if (!available.data || !saved.data || !fees.data || !currency) {
    return (
      <CoreView padding={20} gap={10}>
        {[0, 1, 2].map((index) => (
          <Skeleton.Bone key={index} height={74} borderRadius={20} />
        ))}
      </CoreView>
    );
  }
  return (
    <CoreScrollView contentContainerStyle={{ paddingTop: 10, gap: 10 }}>
      <DepositCurrenciesList currencies={currencies} selectedCurrency={currency} onChange={setChosenCurrency} />
      <DepositMethods
        depositMethods={available.data}
        savedMethods={saved.data}
        depositFees={fees.data}
        depositCurrency={currency}
        depositAmount={currency === depositCurrency ? amount : 0}
        onDepositMethodPress={choose}
      />
    </CoreScrollView>
  );
}
