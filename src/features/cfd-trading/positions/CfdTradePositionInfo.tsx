import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { readMoment } from '@/core/util/calendarDate';
import { getTradingDirectionFromNumber } from '@/core/util/tradingDirection';
import { useInstrumentPriceFormatter, useInstrumentQuantityWithUnitsFormatter } from '@/features/instruments/instrumentFormatters';
import { useContractEnd } from '@/features/instruments/useContractEnd';
import { cfdResultBreakdownFlyout } from '@/features/portfolio/cfdFlyouts';
import { usePosition } from '@/store/account/positions';
import { useCfdTradeInstrument, useInstrumentPriceForTradingDirection } from '../ticket/cfdTradeHooks';
import { useCfdTradeExistingOpenPositionId } from '../ticket/cfdTradeStore';

/** All there is to know of the ticket's position. */
export function CfdTradePositionInfo() {
  const translate = useTranslate();
  const instrument = useCfdTradeInstrument();
  const position = usePosition(useCfdTradeExistingOpenPositionId());
  const direction = getTradingDirectionFromNumber(position?.quantity ?? 0);
  const closePrice = useInstrumentPriceForTradingDirection(instrument, direction === 'buy' ? 'sell' : 'buy');
  const formatQuantity = useInstrumentQuantityWithUnitsFormatter(instrument);
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  const formatResult = useAccountCurrencyFormatterWithBgnEurConversion('precision-2', 'exceptZero');
  const formatDate = useDateFormatter('1 Jan 1970, 00:00');
  const contractEnd = useContractEnd(instrument);
  const explainResult = cfdResultBreakdownFlyout.useOpen(() => ({
    type: 'position',
    positionId: position?.positionId ?? '',
    sourceUI: 'cfd-trade',
  }));
  if (!position) return null;
  const { quantity, averagePrice, value, margin, ppl, interest, limitPrice, stopPrice, trailingStop, trailingStopPrice, created, humanId } =
    position;
  const openedAt = readMoment(created);
  const formatMaybe = (amount: number | null | undefined, formatAmount: (amount: number) => string) =>
    amount != null && formatAmount(amount);
  const rows = [
    [translate(`BuySellView.${direction}`), formatQuantity(Math.abs(quantity))],
    [translate('cfd.position.opened-at-price'), formatPrice(averagePrice)],
    [translate('PositionDetailsViewController.current'), closePrice > 0 && formatPrice(closePrice)],
    [translate('UIControls.value'), formatMaybe(value && Math.abs(value), format)],
    [translate('PositionDetailsViewController.margin'), formatMaybe(margin, format)],
    [translate('UIControls.swap'), formatMaybe(interest, formatResult)],
    [translate('cfd-trade.take-profit'), formatMaybe(limitPrice, formatPrice)],
    [translate('cfd-trade.stop-loss'), formatMaybe(stopPrice, formatPrice)],
    [translate('cfd-trade.trailing-stop'), formatMaybe(trailingStopPrice, formatPrice)],
    [translate('cfd-trade.trailing-stop.distance'), formatMaybe(trailingStop, formatPrice)],
    [translate('cfd.position.opened-at'), openedAt && formatDate(openedAt)],
    [translate('instrument.details.cfd.contract-end'), contractEnd],
    [translate('cfd.position.number'), humanId],
  ] as const;
  return (
    <CoreScrollView contentContainerStyle={{ padding: 20, gap: 14 }} testID="position-info">
      <KeyValueItem.HorizontalV2
        keyText={translate('UIControls.resultNoColon')}
        valueText={formatResult(ppl)}
        keyUnderline
        onKeyAreaPress={explainResult}
      />
      {rows.map(([keyText, valueText]) => valueText && <KeyValueItem.HorizontalV2 key={keyText} keyText={keyText} valueText={valueText} />)}
    </CoreScrollView>
  );
}
