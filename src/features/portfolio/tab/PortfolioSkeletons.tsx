/*
 * Draws the placeholders that stand in for the equity, crypto and CFD portfolios while they load.
 * Fixed bones imitate the top of each screen, and getCount then adds as many rows as the
 * container's remaining height takes. The heights used for that count are written apart from the
 * bones, so the two have to be changed together.
 */
import { useContainerDimensions } from '@/core/layout/container';
import { CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { range } from '@/core/util/collections';
import { ChartIntervalSelectorHeight } from '@/features/charts/chartDimensions';
import { CfdPortfolioTradingOrderGroupHeaderPriceSkeleton } from '@/features/trading/PortfolioTradingOrderGroupHeader';
import { useAccountType } from '@/store/customer/customer';
import { SkeletonEquityPortfolioTabInvestmentItem, SkeletonEquityPortfolioTabInvestmentItemHeight } from '../EquityPortfolioInvestmentItem';
import { PortfolioTabHorizontalSeparator } from '../holdings/portfolioSeparators';
import { EquityPortfolioChartHeight } from '../portfolioChartRecords';

/**
 * The 78 equals the minimum height that EquityPortfolioChartAndStats reserves for its figures;
 * keep them equal, or the content shifts when the real chart replaces the bone.
 */
const STATS_AND_CHART_HEIGHT = EquityPortfolioChartHeight + 78;
/**
 * What stands above the first row. The 120 is the top padding of 20, the title with its margin (30
 * + 10) and the bone below it (40 + 20); each 10 is the margin under the bone named before it.
 */
const ABOVE_ROWS = 120 + STATS_AND_CHART_HEIGHT + 10 + ChartIntervalSelectorHeight + 10;

/** As many as fill the height, the last one in part. */
const getCount = (height: number, above: number, rowHeight: number) => range(0, Math.max(0, Math.ceil((height - above) / rowHeight)));

/** Invest, ISA, pension and crypto accounts. */
export function EquityPortfolioTabSkeleton() {
  // The same height sets the container and the row count. If it is less than what stands above the
  // rows, getCount stops at 0 and only the fixed bones are drawn.
  const { height } = useContainerDimensions();
  return (
    <Skeleton.Container paddingTop={20} paddingHorizontal={20} height={height} overflow="hidden">
      <Skeleton.Bone width={120} height={30} marginBottom={10} testID="eq-portfolio-tab-skeleton-bone-portfolio-title" />
      <Skeleton.Bone width={195} height={40} marginBottom={20} />
      <Skeleton.Bone height={STATS_AND_CHART_HEIGHT} marginBottom={10} testID="eq-portfolio-tab-skeleton-bone-stats-and-chart" />
      <Skeleton.Bone height={ChartIntervalSelectorHeight} marginBottom={10} />
      {getCount(height, ABOVE_ROWS, SkeletonEquityPortfolioTabInvestmentItemHeight).map((index) => (
        <SkeletonEquityPortfolioTabInvestmentItem key={index} />
      ))}
    </Skeleton.Container>
  );
}

/**
 * One block counts as 240: margins of 20 and 10 around a 40 high row, a bone of 150 and 20 below.
 * At a height of 800, (800 - 245) / 240 is about 2.3, so three blocks are drawn and the container
 * cuts off what runs over.
 */
export function CfdPortfolioTabSkeleton() {
  const { height } = useContainerDimensions();
  // Only live accounts get the round bone. The row keeps its height without it, since the bone on
  // the left is 50 high as well.
  const isLive = useAccountType() === 'LIVE';
  return (
    <Skeleton.Container paddingTop={15} paddingHorizontal={20} height={height} overflow="hidden">
      <Skeleton.Bone width="25%" height={30} marginBottom={10} />
      <Skeleton.Row justifyContent="space-between" marginBottom={15}>
        <Skeleton.Bone width="40%" height={50} />
        {isLive && <Skeleton.Skull diameter={50} />}
      </Skeleton.Row>
      <Skeleton.Wurst height={30} />
      <Skeleton.Bone height={30} marginVertical={15} />
      <CoreView marginHorizontal={-20}>
        <PortfolioTabHorizontalSeparator />
      </CoreView>
      <Skeleton.Bone width="30%" height={30} marginVertical={15} />
      <Skeleton.Bone height={52} marginBottom={5} />
      {getCount(height, 15 + 230, 240).map((index) => (
        <CoreView key={index} marginBottom={20}>
          <Skeleton.Row marginTop={20} marginBottom={10}>
            <Skeleton.Skull diameter={40} borderRadius={40 / 3} />
            <Skeleton.Col flex={1} marginLeft={10}>
              <Skeleton.Bone width="30%" height={15} marginTop={3} marginBottom={5} />
              <CfdPortfolioTradingOrderGroupHeaderPriceSkeleton />
            </Skeleton.Col>
            <Skeleton.Bone width="25%" height={24} />
          </Skeleton.Row>
          <Skeleton.Bone height={150} borderRadius={20} />
        </CoreView>
      ))}
    </Skeleton.Container>
  );
}
