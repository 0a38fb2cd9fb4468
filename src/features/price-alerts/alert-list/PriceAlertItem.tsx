/*
 * Draws one price alert as a pressable row: a headline, a smaller line below it and the customer's
 * note. What the two lines say depends on the alert's rule. For a target alert they are the target
 * and how far the live price is from it; for a change alert they are the change and its period.
 * The quote is read without joining a room, so the surrounding list must have joined the one for
 * this instrument, as PriceAlertsScreenContent does.
 */
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useInstrumentQuote } from '@/core/socket/quotes';
import { TradingDirectionBadge } from '@/core/ui/components/TradingDirectionBadge';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { HorizontalSeparator } from '@/core/ui/separators';
import { getInstrumentPriceByTradingDirection } from '@/features/instruments/instrumentFacts';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useAccountTradingType } from '@/store/customer/customer';
import type { PriceAlert } from '../priceAlertSchemas';
import { priceAlertScreen } from '../priceAlertScreen';
import { describePriceTarget } from './describePriceTarget';
import { shouldShowPriceAlertDirection } from './priceAlertRules';
import { usePriceAlertTexts } from './usePriceAlertTexts';

/**
 * The container sets hasBottomBorder, since a row can't know whether another one follows.
 */
type Props = { priceAlert: PriceAlert; hasBottomBorder: boolean; showIcon?: boolean };

/** One alert, which opens to be changed. Its list has joined the room of its quotes. */
export function PriceAlertItem({ priceAlert, hasBottomBorder, showIcon }: Props) {
  // The rule is left on priceAlert and not taken out here, because checking priceAlert.rule is
  // what lets the type checker allow targetPrice further down.
  const { id, instrumentCode, direction, isRecurring, note } = priceAlert;
  const translate = useTranslate();
  const instrument = useInstrument(instrumentCode);
  const tradingType = useAccountTradingType();
  const formatChange = usePercentFormatter('range-precision', 0, 2, 'never');
  // Joining here would repeat for each alert what the list does once for each instrument.
  const quote = useInstrumentQuote(instrumentCode, { joinRoom: false });
  const { target, period } = usePriceAlertTexts(priceAlert);
  // Undefined for a target alert until a quote arrives; the smaller line filters that out, so no
  // lone separator dot shows. The price is the one for the alert's own direction. With a target of
  // 110 and a price of 100 the line tells of a change of 0.1 above.
  const distance =
    priceAlert.rule === 'target'
      ? quote &&
        describePriceTarget(priceAlert.targetPrice, getInstrumentPriceByTradingDirection(direction, quote), translate, formatChange)
      : period;
  // The whole row is the press target and opens this alert for editing as a modal.
  return (
    <CoreView onPress={priceAlertScreen.useOpen({ mode: 'edit', id }, { strategy: 'modal' })} testID={`price-alert-${id}`}>
      <CoreRow gap={12} minHeight={68} paddingVertical={12} paddingHorizontal={15}>
        {showIcon && <Icon name="price-alerts" size={20} color="brand" containerSize={40} backgroundColor="highlightBrand" />}
        <CoreView flex={1} gap={4}>
          <CoreRow gap={8}>
            <CoreText.ContentStrong plain monospacedDigits lineHeight="compact" numberOfLines={2} flexShrink={1}>
              {priceAlert.rule === 'target' ? target : translate('price-alert.item.change', { change: target })}
            </CoreText.ContentStrong>
            {isRecurring && <Icon name="recurring-size-small" size={16} color="icon" aria-label={translate('UIControls.recurring')} />}
            {shouldShowPriceAlertDirection(instrument, tradingType) && <TradingDirectionBadge direction={direction} />}
          </CoreRow>
          <CoreText.DescriptionLight color="text2" monospacedDigits lineHeight="compact" numberOfLines={2}>
            {[priceAlert.isSystem && translate('price-alert.automatic'), distance].filter(Boolean).join(' · ')}
          </CoreText.DescriptionLight>
          {note && (
            <CoreText.DescriptionLight plain lineHeight="compact" numberOfLines={2}>
              {note}
            </CoreText.DescriptionLight>
          )}
        </CoreView>
        <Icon name="direction-direction-forward-thickness-default" size={14} color="altIcon" />
      </CoreRow>
      {hasBottomBorder && <HorizontalSeparator />}
    </CoreView>
  );
}
