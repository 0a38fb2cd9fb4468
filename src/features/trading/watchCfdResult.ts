import { formatWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { round } from '@/core/util/rounding';
import { getAreFiguresCurrent } from '@/store/account/accountTradingData';
import { getCashRealisedResult } from '@/store/account/cash';
import { getAccountCurrencyCode } from '@/store/customer/customer';

/**
 * Begins right before something is closed. What that has brought stands in the account of the answer, to the penny. After a lost
 * connection it can't be told from what was closed unheard.
 */
export function watchCfdResult(): () => string | undefined {
  const before = getAreFiguresCurrent() ? getCashRealisedResult() : undefined;
  return () => {
    const after = getCashRealisedResult();
    if (before === undefined || after === undefined) return undefined;
    return formatWithBgnEurConversion(round(after - before, 2), getAccountCurrencyCode(), 'precision-2', 'exceptZero');
  };
}
