/*
 * Shows where the cash of one currency lies: the currency passed to the screen or, without one,
 * the account's own. The loader deals with waiting, failure and emptiness, and draws the list once
 * there are items.
 */
import { useMemo } from 'react';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { type CashDistributionItem, useGetCashDistributionBreakdown } from '../cashDistribution';
import { CashDistributionBreakdownList } from './CashDistributionBreakdownList';
import { CashDistributionBreakdownLoader } from './CashDistributionBreakdownLoader';

export function HowWeHoldYourCashScreenContent({ currency: chosen }: ScreenProps<{ currency?: string }>) {
  const own = useAccountCurrencyCode();
  const currency = chosen ?? own;
  // The loader renders this as a component type. A new function on each render would make React
  // unmount and rebuild the whole list, so it changes only with the currency.
  const List = useMemo(
    () =>
      ({ data }: { data: CashDistributionItem[] }) => <CashDistributionBreakdownList items={data} currency={currency ?? ''} />,
    [currency],
  );
  const marginBottom = getFooterBottomOffset(useContainerSafeAreaInsets());
  // While no currency is known, null takes the place of a request.
  const breakdown = useGetCashDistributionBreakdown(currency ? { query: { currency } } : null);
  return (
    <CoreScrollView contentContainerStyle={{ marginHorizontal: DefaultScrollViewPadding, marginBottom }}>
      <CashDistributionBreakdownLoader endpointResult={breakdown} DataLoadedComponent={List} />
    </CoreScrollView>
  );
}
