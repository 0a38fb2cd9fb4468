/*
 * Lists the portfolio transfers that the customer hasn't acknowledged yet, or renders nothing when
 * there are none. The width of the container, not of the window, decides between a bordered box
 * and plain rows, and which kind of separator the rows get.
 */
import { useContainerDimensions } from '@/core/layout/container';
import { PhoneLayoutWidthThreshold } from '@/core/layout/windowThresholds';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { PortfolioTransferItem, useGetPortfolioTransfersSortedUnacknowledged } from '@/features/portfolio-transfers/transfers';
import { PortfolioTabHorizontalSeparator } from '../holdings/portfolioSeparators';

const WIDE = 1080;

type Props = Pick<CoreViewProps, 'marginBottom' | 'onLayout'> & { showBottomThickSeparator?: boolean };

/** Holdings on their way in or out. */
export function EquityPortfolioTabPortfolioTransfersList({ showBottomThickSeparator = false, ...props }: Props) {
  const { width } = useContainerDimensions();
  const transfers = useGetPortfolioTransfersSortedUnacknowledged();
  // Comes after both hooks, since their number and order must be the same at each render.
  if (transfers.length === 0) return null;
  const isWide = width >= WIDE;
  // Holds the name of a prop, which is set through a computed key on each item below.
  const separator = width < PhoneLayoutWidthThreshold ? 'bottomSeparator' : 'bottomSeparatorWider';
  return (
    <CoreView
      {...props}
      width="100%"
      maxWidth={600}
      alignSelf="center"
      borderWidth={isWide ? 1 : 0}
      borderColor="stroke"
      testID="equity-portfolio-tab-portfolio-transfer-list"
    >
      {transfers.map((transfer, index) => {
        // With three transfers the first two have a line in any case. The third has one only if
        // neither the box's border nor the thick separator closes the list already.
        const hasSeparator = index < transfers.length - 1 || (!isWide && !showBottomThickSeparator);
        return <PortfolioTransferItem key={transfer.id} transfer={transfer} sourceUI="portfolio" {...{ [separator]: hasSeparator }} />;
      })}
      {showBottomThickSeparator && <PortfolioTabHorizontalSeparator />}
    </CoreView>
  );
}
