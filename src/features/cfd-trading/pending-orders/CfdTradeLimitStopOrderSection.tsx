import { memo, useEffect, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { HorizontalStepper } from '@/core/ui/components/HorizontalStepper';
import { CoreText } from '@/core/ui/CoreText';
import { getNextTick } from '@/core/util/quantities';
import { round } from '@/core/util/rounding';
import { setCfdTradeIsPendingOrder, setCfdTradeLimitStopPrice } from '../quantity/cfdTradeAmounts';
import { CustomListItem } from '../stop-loss-and-take-profit/CustomListItem';
import { OrderSection, type OrderSectionProps } from '../stop-loss-and-take-profit/OrderSection';
import { FieldTypeText, InfoBottomRow, PriceFieldRow } from '../stop-loss-and-take-profit/priceFields';
import { FigureInput, useTick } from '../stop-loss-and-take-profit/ProtectiveField';
import { useCfdTradeInstrument, useInstrumentPriceForTradingDirection } from '../ticket/cfdTradeHooks';
import { useCfdTradeLimitStopPrice, usePartialCfdTradeScreenState } from '../ticket/cfdTradeStore';
import { describeWait } from './describeWait';

type Props = Omit<OrderSectionProps, 'disabled' | 'onDisablePress'> & {
  direction: TradingDirection;
  onLimitStopValidityChanged: (isValid: boolean) => void;
};

const allowedInputFields = ['price', 'percentChange'] as const;

/** Whether the order waits, and for which price. */
export const CfdTradeLimitStopOrderSection = memo(function CfdTradeLimitStopOrderSection({
  direction,
  onLimitStopValidityChanged,
  ...section
}: Props) {
  const translate = useTranslate();
  const instrument = useCfdTradeInstrument();
  const { isPendingOrder = false, mode } = usePartialCfdTradeScreenState(['isPendingOrder', 'mode']) ?? {};
  const price = useCfdTradeLimitStopPrice();
  const now = useInstrumentPriceForTradingDirection(instrument, direction);
  const precision = instrument?.digitsPrecision ?? 0;
  const tick = useTick(now || price, precision);
  const [field, setField] = useState<(typeof allowedInputFields)[number]>('price');
  const isValid = !isPendingOrder || !!price;
  useEffect(() => onLimitStopValidityChanged(isValid), [isValid, onLimitStopValidityChanged]);

  const set = (next: number) => setCfdTradeLimitStopPrice(Math.max(0, round(next, precision)) || undefined);
  // Who gets a better price than now has a limit; the same figure on the other side is a stop.
  const isStop = direction === 'buy' ? (price ?? 0) > now : (price ?? 0) < now;
  const valueByFieldType = { price, percentChange: price && now ? round(100 * (price / now - 1), 2) : undefined };
  return (
    <OrderSection {...section} isOn={isPendingOrder}>
      <CustomListItem
        title={translate('cfd-trade.pending')}
        // What waits already can't become an order at the market.
        switch={mode !== 'modify-pending-order'}
        selected={isPendingOrder}
        onPress={() => setCfdTradeIsPendingOrder(!isPendingOrder)}
        testID="limit-stop"
      />
      {isPendingOrder && (
        <PriceFieldRow
          testID="limit-stop-field"
          type={<FieldTypeText focusedFieldType={field} shouldShowRestriction={false} />}
          figure={
            <FigureInput
              key={field}
              field={field}
              label={`${translate('cfd-trade.pending')}, ${translate(`cfd-trade.field.${field}`)}`}
              value={valueByFieldType[field]}
              placeholder={field === 'price' ? now : 0}
              precision={precision}
              canBeNegative={field === 'percentChange'}
              onChange={(next) => {
                if (field === 'price' || next === undefined) set(next ?? 0);
                else if (now) set(now * (1 + next / 100));
              }}
              parentScrollViewRef={section.parentScrollViewRef}
            />
          }
          info={
            <InfoBottomRow
              focusedFieldType={field}
              allowedInputFields={allowedInputFields}
              valueByFieldType={valueByFieldType}
              onSwitchPress={() => setField(field === 'price' ? 'percentChange' : 'price')}
            />
          }
          stepper={
            tick > 0 && <HorizontalStepper delta={tick} onStepperChange={(change) => set(getNextTick(price ?? now, change, tick))} />
          }
        />
      )}
      {isPendingOrder && instrument && (
        <CoreText.DescriptionLight
          plain
          monospacedDigits
          lineHeight="compact"
          color="text2"
          marginBottom={12}
          aria-live="polite"
          testID="limit-stop-terms"
        >
          {price && now ? describeWait({ ticker: instrument.ticker, direction, price, isStop }) : ' '}
        </CoreText.DescriptionLight>
      )}
    </OrderSection>
  );
});
