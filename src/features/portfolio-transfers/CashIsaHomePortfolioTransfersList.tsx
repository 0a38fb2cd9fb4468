import { useContainerDimensions } from '@/core/layout/container';
import { TabletLayoutDimensionsConstraint } from '@/core/layout/windowThresholds';
import { CoreView } from '@/core/ui/CoreView';
import { PortfolioTransferItem, useGetPortfolioTransfersSortedUnacknowledged } from './transfers';

/** What moves into a cash ISA or out of it, and what has arrived. */
export function CashIsaHomePortfolioTransfersList() {
  const isNarrow = useContainerDimensions().width < TabletLayoutDimensionsConstraint.minWidth;
  const transfers = useGetPortfolioTransfersSortedUnacknowledged();
  if (transfers.length === 0) return null;
  return (
    <CoreView backgroundColor="mainBackground" testID="cash-isa-portfolio-transfers">
      {transfers.map((transfer, index) => (
        <PortfolioTransferItem
          key={transfer.id}
          transfer={transfer}
          sourceUI="cash-isa-home"
          bottomSeparator={isNarrow && index < transfers.length - 1}
          bottomSeparatorWider={!isNarrow}
        />
      ))}
    </CoreView>
  );
}
