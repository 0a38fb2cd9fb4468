/*
 * Gives a button its label choice, loading state and action: open the screen for moving cash, or
 * start a deposit first when there is nothing free. After a deposit the screen opens only if the
 * payment was authorised, while the screen underneath closes either way.
 */
import { useEffect, useRef } from 'react';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import type { DepositSourceUI } from '@/core/schemas/depositMethods';
import { appArch } from '@/core/util/appArch';
import { useEventCallback } from '@/core/util/hooks';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { useEquityFreeForStocks } from '@/store/account/cash';
import { spendingPotsMoveCashScreen } from '../../spendingPotsMoveCashScreen';

/** Moves cash to the card, once something has been paid in where there is nothing to move. */
export function useOpenMoveCashOrDeposit({ sourceUI }: { sourceUI: DepositSourceUI }) {
  const { navigation } = useOptionalScreenProps() ?? {};
  // An amount that isn't known yet counts as 0, so it leads to a deposit.
  const showDepositButton = (useEquityFreeForStocks() ?? 0) <= 0;
  const deposit = useStartDepositFlow();
  const moveCash = spendingPotsMoveCashScreen.useOpen({ sourceUI }, { strategy: 'modal', behaviour: 'replace-all' });
  const stopListening = useRef(() => {});
  // The ref is read at unmount, so the newest listener is the one removed.
  useEffect(() => () => stopListening.current(), []);

  const open = useEventCallback(async ({ disableAnimation = false } = {}) => {
    if (!showDepositButton) {
      await moveCash.open({}, { disableAnimation });
      return navigation?.close();
    }
    // A second press replaces the first listener; otherwise one finished deposit would open the
    // screen twice.
    stopListening.current();
    const stop = appArch.once('onDepositFundsFlowClosed', async ({ paymentResponse }) => {
      if (paymentResponse?.resultCode === 'Authorised') await moveCash.open({}, { disableAnimation: true });
      navigation?.close();
    });
    stopListening.current = stop;
    // Some later deposit is none of its business.
    if (!(await deposit.start({ sourceUI }))) stop();
    return undefined;
  });
  return { showDepositButton, open, isLoading: deposit.isLoading || moveCash.isLoading };
}
