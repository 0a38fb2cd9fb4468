/*
 * Lets the customer choose what pays a recurring payment, puts the choice into the deposit flow's
 * store and returns. The available methods, the saved ones and the fees must all be there before
 * the list is drawn. A saved method is taken at once, a bank is connected on a screen of its own
 * first, and a card or wallet has to be authorised before it counts.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { isWalletPaymentMethodType } from '@/core/schemas/depositMethods';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { EmptyArray } from '@/core/util/empty';
import { useAuthoriseAdyenCardForRecurringPayment, useAuthoriseWalletCardForRecurringPayment } from '@/features/payments/authoriseCard';
import { useGetAvailableDepositMethods, useGetDepositFees, useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { type DepositMethodChoice, getDepositMethodId } from '@/features/payments/depositMethodChoice';
import { DepositMethods } from '@/features/payments/DepositMethods';
import { trueLayerConnectBankAccountAuthoriseScreen } from '../connectBankScreens';
import { setDepositMethod, useDepositAmount } from '../depositFlowStore';
import { editRecurringPaymentScreen } from '../recurringPaymentsScreen';

/**
 * `as const` keeps the category a literal type instead of a plain string.
 */
const payload = { path: { category: 'recurring-deposit' } } as const;
const ORIGIN = 'recurring-payments';

export function SelectRecurringPaymentMethodScreen({
  recurringPaymentId,
  currency,
  navigation,
}: ScreenProps<{ recurringPaymentId: number; currency: string }>) {
  const translate = useTranslate();
  // Filtered in the query, so that the list and both authorising hooks work with the same methods.
  const available = useGetAvailableDepositMethods(payload, {
    select: (methods) => methods.filter(({ supportsRecurring }) => supportsRecurring),
  });
  const saved = useGetSavedDepositMethods(payload);
  const fees = useGetDepositFees({});
  const amount = useDepositAmount() ?? 0;
  // Hooks can't wait for the early returns further down, so these two run before the methods have
  // arrived and get an empty list until then.
  const card = useAuthoriseAdyenCardForRecurringPayment(available.data ?? EmptyArray, ORIGIN);
  const wallet = useAuthoriseWalletCardForRecurringPayment(available.data ?? EmptyArray, ORIGIN);
  const [loadingMethodId, setLoadingMethodId] = useState<string>();

  const take = (method: SavedDepositMethod) => setDepositMethod({ type: 'saved', method, supportsRecurring: true }, currency, true);
  const choose = async (choice: DepositMethodChoice) => {
    // While a card or wallet is being authorised, further presses do nothing.
    if (loadingMethodId) return;
    if (choice.type === 'saved') {
      take(choice.method);
      return navigation?.goBack();
    }
    const { name } = choice.method;
    if (name === 'INSTANT_BANKING') {
      // Nothing is stored until a bank is connected. The way back then names the editor and its
      // payment instead of going one step back.
      return void trueLayerConnectBankAccountAuthoriseScreen.open({
        async onBankAccountConnected(method) {
          take(method);
          await editRecurringPaymentScreen.open({ id: recurringPaymentId }, { behaviour: 'navigate' });
        },
      });
    }
    // A card agrees first to what will be collected from it.
    setLoadingMethodId(getDepositMethodId(choice));
    const method = await (isWalletPaymentMethodType(name) ? wallet.authorise(name) : card.authorise());
    setLoadingMethodId(undefined);
    // Without a method the store stays as it was, and so does the list, for another try.
    if (!method) return;
    take(method);
    navigation?.goBack();
  };

  const queries = [available, saved, fees];
  // A query that fails but still has earlier data doesn't count. If only the fees failed, only the
  // fees are asked for again.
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
  // None has failed at this point, so whatever is missing is still on its way.
  if (!available.data || !saved.data || !fees.data) {
    return (
      <CoreView padding={20} gap={10}>
        {[0, 1, 2].map((index) => (
          <Skeleton.Bone key={index} height={74} borderRadius={20} />
        ))}
      </CoreView>
    );
  }
  return (
    <CoreScrollView contentContainerStyle={{ paddingTop: 10 }}>
      <DepositMethods
        depositMethods={available.data}
        savedMethods={saved.data}
        depositFees={fees.data}
        depositCurrency={currency}
        depositAmount={amount}
        loadingMethodId={loadingMethodId}
        onDepositMethodPress={(choice) => void choose(choice)}
      />
    </CoreScrollView>
  );
}
