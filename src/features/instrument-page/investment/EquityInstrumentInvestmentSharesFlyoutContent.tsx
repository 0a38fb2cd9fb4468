/*
 * Shows the held quantity of an instrument as a total with sellable, pies and locked parts. The
 * position supplies the numbers, and the formatter made for the instrument writes them. Without a
 * position nothing is rendered.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useInstrumentQuantityFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { getLockedQuantity, getSellableQuantity } from '@/store/account/accountFigures';
import { useEquityPositionForInstrument } from '@/store/account/positions';
import { BranchedRows } from './BranchedRows';

export function EquityInstrumentInvestmentSharesFlyoutContent({ ticker }: { ticker: string }) {
  const translate = useTranslate();
  const format = useInstrumentQuantityFormatter(useInstrument(ticker));
  const position = useEquityPositionForInstrument(ticker);
  if (!position) return null;
  // The name completes the translation key, so a new row needs a text under EquityPosition.shares.
  // A position without autoInvestQuantity still gets its pies row, with 0.
  const toRow = (name: string, value: number) => ({ keyText: translate(`EquityPosition.shares.${name}`), valueText: format(value) });
  return (
    <BranchedRows
      total={toRow('total', position.quantity)}
      parts={[
        toRow('sellable', getSellableQuantity(position)),
        toRow('pies', position.autoInvestQuantity ?? 0),
        toRow('locked', getLockedQuantity(position)),
      ]}
    />
  );
}
