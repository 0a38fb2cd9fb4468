/*
 * Projects each slice's share from its present value and the order on display for it, and
 * recalculates when the holdings, the mode or the orders change.
 */
import { useMemo } from 'react';
import type { PieCompositionSlice } from '../PieCompositionOverview';
import { usePieHoldings } from '../pieStore';
import type { OpenPieInvestWithdraw } from './pieInvestWithdrawSlice';

/** The slices as they will weigh once the orders on display are done. */
export function usePieAfterOrders({ pieId, mode, dataByTicker }: OpenPieInvestWithdraw): readonly PieCompositionSlice[] {
  const slices = usePieHoldings(pieId);
  return useMemo(() => {
    const sign = mode === 'invest' ? 1 : -1;
    // Selling all shares gives 0 whatever `change` says, and a sell above the present value stops
    // at 0 instead of going negative.
    const values = (slices ?? []).map(({ ticker, result }) => {
      const { change = 0, allShares = false } = dataByTicker[ticker] ?? {};
      return allShares ? 0 : Math.max(0, result.priceAvgValue + sign * change);
    });
    // Shares are of the new total: with slices of 60 and 40, investing 20 in the second gives 60 /
    // 120 and 60 / 120, so 0.5 each. An empty pie gives 0 rather than dividing by zero.
    const total = values.reduce((sum, value) => sum + value, 0);
    return (slices ?? []).map(({ ticker, expectedShare }, index) => ({
      ticker,
      expectedShare,
      currentShare: total > 0 ? values[index]! / total : 0,
    }));
  }, [slices, mode, dataByTicker]);
}
