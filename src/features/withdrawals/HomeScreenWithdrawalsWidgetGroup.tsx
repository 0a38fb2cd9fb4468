/*
 * Shows a pressable home widget for active withdrawals, which opens the screen of withdrawal
 * requests. Margins and the moment to appear come from the home screen's context, and the content
 * depends on how many withdrawals there are.
 */
import { useHomeScreenWidgetsContext } from '@/core/layout/homeScreenWidgetsContext';
import { WidgetContainer } from '@/core/ui/Widget';
import { useGetActiveWithdrawals } from './activeWithdrawals';
import { withdrawalRequestsScreen } from './withdrawalRequestsScreen';
import { MultipleWithdrawalsWidgetContent, SingleWithdrawalWidgetContent } from './withdrawalWidgetContents';

/** On home, while money is on its way to the customer. */
export function HomeScreenWithdrawalsWidgetGroup() {
  const { isBaseWidgetsInfoLoaded, contentMarginHorizontal, contentMarginTop } = useHomeScreenWidgetsContext();
  const { data: withdrawals } = useGetActiveWithdrawals({});
  const open = withdrawalRequestsScreen.useOpen({});
  // Two items are enough to decide: none hides the widget, one gets the detailed content, two or
  // more get the combined one.
  const [first, second] = withdrawals ?? [];
  // Has to stay below the hooks, which React needs to run in the same order on each render.
  if (!isBaseWidgetsInfoLoaded || !withdrawals || !first) return null;
  return (
    <WidgetContainer marginHorizontal={contentMarginHorizontal} marginTop={contentMarginTop} onPress={open} testID="withdrawals-widget">
      {second ? <MultipleWithdrawalsWidgetContent withdrawals={withdrawals} /> : <SingleWithdrawalWidgetContent withdrawal={first} />}
    </WidgetContainer>
  );
}
