/*
 * Breaks the result of a CFD position into its parts, using figures the caller passes in. The FX
 * fee isn't among them: it is what remains between the profit or loss and the result. The upper
 * block leads down to the result; the lower one, with dividends, interest and taxes, leads to the
 * total and is drawn only if a total is given.
 */
import { SeparatorWithPlus } from '@/core/ui/components/SeparatorWithPlus';
import { round } from '@/core/util/rounding';
import { HistoryBox } from '../records/HistoryDetails';
import { PartRow, SumRow, unlessZero } from './KeyValueBox';

type Props = Record<'profitLoss' | 'result' | 'dividends' | 'interest' | 'taxes' | 'taxesCorrection' | 'total', number | undefined>;

/** What closing it brought, and below the plus what was settled on the way. Adds up from top to bottom. */
export function CfdHistoryResultDetails({ profitLoss, result, dividends, interest, taxes, taxesCorrection, total }: Props) {
  // A profit of 10 with a result of 9.85 gives a fee of -0.15. Without the rounding the
  // subtraction would leave a floating-point remainder.
  const fee = result === undefined || profitLoss === undefined ? undefined : round(result - profitLoss, 2);
  // Drawn as a deduction whichever sign it comes with: 26 and -26 both become -26. Zero, NaN and
  // undefined pass through as they are, so a zero can still be dropped below.
  const owed = taxes && -Math.abs(taxes);
  return (
    <HistoryBox testID="cfd-result-details">
      <PartRow textKey="cfd.result-breakdown.profit-loss.title" infoKey="cfd.history.info.profit-loss" value={profitLoss} />
      <PartRow textKey="cfd.result-breakdown.fx-fee.title" infoKey="cfd.result-breakdown.fx-fee.description" value={unlessZero(fee)} />
      <SumRow textKey="UIControls.resultNoColon" value={result} />
      {total !== undefined && (
        <>
          <SeparatorWithPlus marginVertical={6} />
          <PartRow
            textKey="cfd.result-breakdown.dividend-adjustments.title"
            infoKey="cfd.result-breakdown.dividend-adjustments.description"
            value={unlessZero(dividends)}
          />
          <PartRow
            textKey="cfd.history.type.overnight-holding-fee"
            infoKey="cfd.result-breakdown.overnight-interest.description"
            value={interest}
          />
          <PartRow textKey="cfd.history.taxes" value={unlessZero(owed)} />
          <PartRow textKey="cfd.history.taxes-correction" value={unlessZero(taxesCorrection)} />
          <SumRow textKey="label.total" value={total} hasLine testID="cfd-history-total" />
        </>
      )}
    </HistoryBox>
  );
}
