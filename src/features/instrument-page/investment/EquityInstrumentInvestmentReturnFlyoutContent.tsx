/*
 * Splits the return of a held position into a price part and a currency part under their total,
 * and renders nothing when no position is held. The position gives the total and the currency
 * part, and the price part is what remains.
 */
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { getThemeColorNameForNumber } from '@/core/ui/theme';
import { round } from '@/core/util/rounding';
import { useEquityPositionForInstrument } from '@/store/account/positions';
import { BranchedRows } from './BranchedRows';

export function EquityInstrumentInvestmentReturnFlyoutContent({ ticker }: { ticker: string }) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2', 'exceptZero');
  const position = useEquityPositionForInstrument(ticker);
  if (!position) return null;
  // With ppl 12.5 and fxPpl -2.5 the price part is 15. A missing fxPpl counts as 0, which leaves
  // the whole return to price.
  const { ppl, fxPpl } = position;
  const toRow = (name: string, value: number) => ({
    keyText: translate(`EquityPosition.return.${name}`),
    valueText: format(value),
    valueColor: getThemeColorNameForNumber(value, 2, 'text1'),
  });
  return (
    <BranchedRows
      total={toRow('total', ppl)}
      parts={[toRow('price', round(ppl - (fxPpl ?? 0), 2)), toRow('currency', round(fxPpl ?? 0, 2))]}
    />
  );
}
