import { useIsDetached } from '@/core/layout/layoutContexts';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { Plug } from '@/features/promotions/Plug';
import { useIsAccountReadyToTrade } from '@/store/customer/customer';
import { EquityPortfolioChartAndStats, type EquityPortfolioChartAndStatsProps } from '../EquityPortfolioChartAndStats';

/** Above an invest account's sections. */
export function EquityPortfolioListHeader(props: EquityPortfolioChartAndStatsProps) {
  const { mainBackground } = useColors();
  const isDetached = useIsDetached();
  const isReadyToTrade = useIsAccountReadyToTrade();
  return (
    <CoreView backgroundColor={mainBackground}>
      <Plug id="portfolio-header" marginHorizontal={15} marginTop={isDetached ? 10 : 0} />
      {isReadyToTrade && <EquityPortfolioChartAndStats {...props} marginTop={5} />}
    </CoreView>
  );
}
