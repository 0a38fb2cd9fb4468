import { useLayoutId } from '@/core/layout/layoutContexts';
import { getLeadingScreenId } from '@/core/layout/layoutModel';
import { useScreenProps } from '@/core/layout/screenProps';
import { useEventCallback } from '@/core/util/hooks';
import { depositResultScreen, depositScreen } from '../depositScreen';
import { startDepositFlow } from '../startDepositFlow';
import { useDepositResultStore } from './depositResultStore';

/** Back to the amount, with all that was entered. */
export function useBackToDepositScreen() {
  const { navigation } = useScreenProps();
  const { open, isLoading } = depositScreen.useOpen({}, { behaviour: 'replace-all' });
  // The deposit was closed before its payment had an outcome. What runs now may be another.
  const isFormClosed = getLeadingScreenId(useLayoutId() ?? '') === depositResultScreen.id;
  const goBack = useEventCallback(async () => {
    if (navigation?.indexInStack) return navigation.goBack();
    if (!isFormClosed) return void (await open());
    const { currency, amount, recurringInterval } = useDepositResultStore.getState().request ?? {};
    navigation?.close();
    await startDepositFlow({ sourceUI: 'payment-methods', currency, amount, recurringInterval });
  });
  return { open: goBack, isLoading };
}
