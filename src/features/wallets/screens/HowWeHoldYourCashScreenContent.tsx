import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { type CashDistributionItem, useGetCashDistributionBreakdown } from '../cashDistribution';
import { CashDistributionBreakdownList } from '../CashDistributionBreakdownList';
import { CashDistributionBreakdownLoader } from './CashDistributionBreakdownLoader';

const List = ({ data }: { data: CashDistributionItem[] }) => (
  <CashDistributionBreakdownList items={data} currency={useAccountCurrencyCode() ?? ''} />
);

export function HowWeHoldYourCashScreenContent() {
  const currency = useAccountCurrencyCode();
  const marginBottom = getFooterBottomOffset(useContainerSafeAreaInsets());
  const breakdown = useGetCashDistributionBreakdown(currency ? { query: { currency } } : null);
  return (
    <CoreScrollView contentContainerStyle={{ marginHorizontal: DefaultScrollViewPadding, marginBottom }}>
      <CashDistributionBreakdownLoader endpointResult={breakdown} DataLoadedComponent={List} />
    </CoreScrollView>
  );
}
