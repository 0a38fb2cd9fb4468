/*
 * Offers the methods that can pay a recurring payment and hands the chosen one to the deposit
 * flow's store. The outer component loads the lists and the inner one lets the customer choose.
 * Saved methods and the account's cash are taken at once, a bank after it has been connected, a
 * card or wallet after it has been authorised.
 */
import { useState } from 'react';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { isWalletPaymentMethodType } from '@/core/schemas/depositMethods';
import type { RecurringPaymentId } from '@/core/schemas/recurringPayments';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { useIsMounted } from '@/core/util/hooks';
import { useAuthoriseAdyenCardForRecurringPayment, useAuthoriseWalletCardForRecurringPayment } from '@/features/payments/authoriseCard';
import { type DepositMethodChoice, getDepositMethodId } from '@/features/payments/depositMethodChoice';
import { DepositMethods } from '@/features/payments/DepositMethods';
import { useCollectableMethods } from '@/features/payments/recurringLimits';
import { createAccountCashMethod } from '@/features/payments/updateRecurringPayment';
import { trueLayerConnectBankAccountAuthoriseScreen } from '../connectBankScreens';
import { type LoadedDepositMethods, WithDepositMethods } from '../methods/WithDepositMethods';
import { setDepositMethod, useDepositAmount } from '../paying/depositFlowStore';
import { editRecurringPaymentScreen } from './recurringPaymentsScreen';

const ORIGIN = 'recurring-payments';

type Props = ScreenProps<{ recurringPaymentId: RecurringPaymentId; currency: string }>;

export const SelectRecurringPaymentMethodScreenContent = (props: Props) => (
  <WithDepositMethods category="recurring-deposit">{(loaded) => <Methods {...props} {...loaded} />}</WithDepositMethods>
);

function Methods({ recurringPaymentId, currency, navigation, depositMethods, savedMethods, depositFees }: Props & LoadedDepositMethods) {
  const available = depositMethods.filter(({ supportsRecurring }) => supportsRecurring);
  const amount = useDepositAmount() ?? 0;
  const card = useAuthoriseAdyenCardForRecurringPayment(available, ORIGIN);
  const wallet = useAuthoriseWalletCardForRecurringPayment(available, ORIGIN);
  const isHere = useIsMounted();
  const [loadingMethodId, setLoadingMethodId] = useState<string>();

  const take = (method: SavedDepositMethod) => setDepositMethod({ type: 'saved', method, supportsRecurring: true }, currency, true);
  const choose = async (choice: DepositMethodChoice) => {
    // One authorisation at a time: a press during another is dropped.
    if (loadingMethodId) return;
    // The account's cash needs nobody's agreement. It isn't a saved method either, so one is made
    // up from its provider's id for the store, which is given saved methods only.
    if (choice.type === 'saved' || choice.method.name === 'ACCOUNT_CASH') {
      take(choice.type === 'saved' ? choice.method : createAccountCashMethod(choice.method.providerId));
      return navigation?.goBack();
    }
    const { name } = choice.method;
    if (name === 'INSTANT_BANKING') {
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
    // The customer may have left during the authorisation. A late answer must then neither change
    // the store nor go back from whatever screen is open by now.
    if (!method || !isHere()) return;
    take(method);
    navigation?.goBack();
  };

  // A hook is called within this markup, so no return may come before it: React needs the same
  // hooks in the same order on each render.
  return (
    <CoreScrollView contentContainerStyle={{ paddingTop: 10 }}>
      <DepositMethods
        depositMethods={available}
        savedMethods={useCollectableMethods(savedMethods)}
        depositFees={depositFees}
        depositCurrency={currency}
        depositAmount={amount}
        loadingMethodId={loadingMethodId}
        onDepositMethodPress={(choice) => void choose(choice)}
      />
    </CoreScrollView>
  );
}
