import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { useBusy, useEventCallback, useIsMounted } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { connectBank } from '@/features/payments/connectBank';
import type { TrueLayerProvider } from '@/features/payments/trueLayerEndpoints';
import { trueLayerConnectBankAccountSelectBankAccountScreen, trueLayerConnectBankAccountSuccessScreen } from '../connectBankScreens';
import { tellNotConnected } from './connectBankForDeposit';
import { useDepositNewBankAccount } from './useDepositNewBankAccount';

/** What follows takes the place of the page that it was asked for on, and of no form that the customer has gone back to. */
function useInPlace() {
  const isMounted = useIsMounted();
  return () => ({ strategy: 'drill-or-modal', behaviour: isMounted() ? 'replace' : 'push' }) as const;
}

/** Has the customer's bank let its accounts be seen, and connects the one that deposits come from. */
export function useDepositTrueLayerAuth() {
  const connect = useConnectForDeposit();
  const getInPlace = useInPlace();
  const [isLoading, execute] = useBusy(
    async ({ id: providerId }: TrueLayerProvider, onBankAccountConnected: (bankAccount: SavedDepositMethod) => unknown) => {
      const outcome = await connectBank({ type: 'add-bank-account-for-deposit', providerId });
      if (outcome.state === 'refused') tellNotConnected(outcome.reason);
      if (outcome.state !== 'connected') return;
      const { bankAccounts, only } = outcome;
      if (only) await connect.execute(only, onBankAccountConnected);
      else await trueLayerConnectBankAccountSelectBankAccountScreen.open({ bankAccounts, onBankAccountConnected }, getInPlace());
    },
  );
  return { execute, isLoading };
}

/** Ends in the screen that says so, which hands the account on. */
export function useConnectForDeposit() {
  const { connectBankAccount, isLoading } = useDepositNewBankAccount();
  const getInPlace = useInPlace();
  const execute = useEventCallback(
    async (bankAccount: SavedDepositMethod, onBankAccountConnected: (bankAccount: SavedDepositMethod) => unknown) => {
      const stamp = getSessionStamp();
      if (!(await connectBankAccount(bankAccount)).ok || !isCurrentSession(stamp)) return;
      await trueLayerConnectBankAccountSuccessScreen.open({ bankAccount, onBankAccountConnected }, getInPlace());
    },
  );
  return { execute, isLoading };
}
