import { useScreenProps } from '@/core/layout/screenProps';
import { useEventCallback } from '@/core/util/hooks';
import { depositScreen } from '../depositScreen';
import { getDepositFlowState } from '../paying/depositFlowStore';
import { startDepositFlow } from '../startDepositFlow';
import { useDepositResultStore } from './depositResultStore';

/** Back to the amount, with all that was entered. */
export function useBackToDepositScreen() {
  const { navigation } = useScreenProps();
  const { open, isLoading } = depositScreen.useOpen({}, { behaviour: 'replace-all' });
  const goBack = useEventCallback(async () => {
    if (navigation?.indexInStack) return navigation.goBack();
    if (getDepositFlowState()) return void (await open());
    // The deposit was closed before its payment had an outcome.
    const { currency, amount, recurringInterval } = useDepositResultStore.getState().request ?? {};
    navigation?.close();
    await startDepositFlow({ sourceUI: 'payment-methods', currency, amount, recurringInterval });
  });
  return { open: goBack, isLoading };
}
