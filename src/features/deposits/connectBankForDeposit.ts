import { useGetAvailableDepositMethods } from '@/features/payments/depositEndpoints';
import { trueLayerConnectBankAccountAuthoriseScreen } from './connectBankScreens';
import { getDepositCurrency, setDepositMethod } from './depositFlowStore';
import { depositScreen } from './depositScreen';

/** Instant bank payments need an account to come from: the running deposit goes on with the one that is connected. */
export async function connectBankForDeposit(currency = getDepositCurrency()): Promise<void> {
  await trueLayerConnectBankAccountAuthoriseScreen.open({
    async onBankAccountConnected(method) {
      const available = useGetAvailableDepositMethods.getData({ path: { category: 'deposit' } });
      const supportsRecurring = available?.some(({ name, supportsRecurring }) => name === method.type && supportsRecurring) ?? false;
      setDepositMethod({ type: 'saved', method, supportsRecurring }, currency, true);
      await depositScreen.open({}, { behaviour: 'navigate' });
    },
  });
}
