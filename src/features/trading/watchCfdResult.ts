import { formatWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { round } from '@/core/util/rounding';
import { getAreFiguresCurrent } from '@/store/account/accountTradingData';
import { getCashRealisedResult } from '@/store/account/cash';
import { getPositionQuantity, getPositions } from '@/store/account/positions';
import { getAccountCurrencyCode } from '@/store/customer/customer';

/**
 * Begins right before these are closed. What that has brought stands in the account of the answer, to the penny. It can't be told from
 * what was closed unheard while the connection was lost, or from what a stop or the margin closes meanwhile.
 */
export function watchCfdResult(positionIds: readonly string[]): () => string | undefined {
  const others = getPositions({ sorted: false }).filter(({ positionId }) => !positionIds.includes(positionId));
  const before = getAreFiguresCurrent() ? getCashRealisedResult() : undefined;
  return () => {
    const after = getCashRealisedResult();
    const areOthersOpen = others.every(({ positionId, quantity }) => getPositionQuantity(positionId) === quantity);
    if (before === undefined || after === undefined || !areOthersOpen) return undefined;
    return formatWithBgnEurConversion(round(after - before, 2), getAccountCurrencyCode(), 'precision-2', 'exceptZero');
  };
}
