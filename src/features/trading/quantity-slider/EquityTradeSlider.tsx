import { memo, useCallback, useDeferredValue, useMemo, useRef } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useCurrencyFormatter, useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import { Icon } from '@/core/ui/Icon';
import { selectChosen } from '@/core/ui/inputs/selectChosen';
import type { PressAction } from '@/core/ui/pressAction';
import type { ScrollViewRef } from '@/core/ui/scrollToElementInScrollView';
import type { SliderWithInputHandle } from '@/core/ui/slider/SliderWithInput';
import { useValueDidUpdate } from '@/core/util/hooks';
import type { SliderStep } from '@/core/util/sliderSteps';
import { extractInstrumentQuantityType } from '@/features/instruments/instrumentFacts';
import { useInstrumentQuantityWithUnitsFormatter } from '@/features/instruments/instrumentFormatters';
import { instrumentInPiesFlyout } from '@/features/pies/instrumentInPiesFlyout';
import { useEquityPositionLockedQuantityForInstrument, useEquityPositionQuantityInPies } from '@/store/account/positions';
import type { EquityOrderType } from '../equity/equityTicket';
import { useEquityTradeInstrument } from '../equity/equityTicketHooks';
import { withShouldUpdateEquityTradeComponentCheck } from '../equity/ticketRedraw';
import {
  getEquityTradeEnteredAmount,
  selectEquityTradeMissingFunds,
  getEquityTradeOrderCurrency,
  getEquityTradeOrderDirection,
  getEquityTradeOrderLimits,
  selectEquityTradeUnitValue,
  getIsEquityTradingValueOrderSelectedFromDropdown,
  selectEquityTradingQuantitiesByQuantity,
  selectEquityTradingQuantitiesByValue,
} from '../equityTradeSelectors';
import { type EquityTradeRoot, equityTradeSlice } from '../equityTradeSlice';
import { instrumentLockedQuantitiesFlyout } from '../locked-quantities/lockedQuantities';
import { useInvalidateLockedQuantitiesBreakdown, useShouldDisplayLockedQuantitiesInfo } from '../locked-quantities/useLockedQuantities';
import { SliderScale, getScaleStops } from './SliderScale';
import { TradeSliderWithInput } from './TradeSliderWithInput';

type Props = {
  orderType: EquityOrderType;
  parentScrollViewRef?: ScrollViewRef;
  onAmountChange: (amount: number) => void;
  /** Opens the choice between value and quantity, where there is one. */
  onIsValueOrderChange?: PressAction;
  /** Enter behind an amount. */
  onSubmit: () => void;
};

const { setSlidingForOrderType } = equityTradeSlice.actions;

/** Why less can be sold than is held. */
const LockedQuantitiesInfo = memo(function LockedQuantitiesInfo() {
  const translate = useTranslate();
  const instrument = useEquityTradeInstrument();
  const locked = useEquityPositionLockedQuantityForInstrument(instrument);
  const format = useInstrumentQuantityWithUnitsFormatter(instrument);
  const opener = instrumentLockedQuantitiesFlyout.useOpen(() => ({ ticker: instrument?.ticker ?? '' }));
  useInvalidateLockedQuantitiesBreakdown(instrument);
  if (!useShouldDisplayLockedQuantitiesInfo()) return null;
  return (
    <CoreRow gap={5} marginTop={6} onPress={opener} testID="locked-quantities-info">
      <CoreText.FinePrint color="text2" monospacedDigits>
        {translate('trade.locked', { quantity: format(locked ?? 0) })}
      </CoreText.FinePrint>
      <Icon name="info-small" size={14} color="altIcon" />
    </CoreRow>
  );
});

/** Here "All" is without them. */
const InPiesInfo = memo(function InPiesInfo() {
  const translate = useTranslate();
  const instrument = useEquityTradeInstrument();
  const quantity = useEquityPositionQuantityInPies(instrument?.ticker);
  const format = useInstrumentQuantityWithUnitsFormatter(instrument);
  const opener = instrumentInPiesFlyout.useOpen(() => ({ ticker: instrument?.ticker ?? '' }));
  if (useReduxState(getEquityTradeOrderDirection) !== 'sell' || !quantity) return null;
  return (
    <CoreRow gap={5} marginTop={6} onPress={opener} testID="quantity-in-pies">
      <CoreText.FinePrint color="text2" monospacedDigits>
        {translate('trade.in-pies', { quantity: format(quantity) })}
      </CoreText.FinePrint>
      <Icon name="info-small" size={14} color="altIcon" />
    </CoreRow>
  );
});

function MissingFunds() {
  const translate = useTranslate();
  const missingFunds = useReduxState(selectEquityTradeMissingFunds);
  const format = useCurrencyFormatter('precision-2', useReduxState(getEquityTradeOrderCurrency));
  if (missingFunds === undefined) return null;
  return (
    <CoreText.FinePrint color="negative" monospacedDigits textAlign="center" marginTop={6}>
      {translate('trade.missing-funds', { amount: format(missingFunds) })}
    </CoreText.FinePrint>
  );
}

type ScaleProps = { orderType: EquityOrderType; isByValue: boolean; steps: readonly SliderStep[]; onChange: (amount: number) => void };

function Scale({ orderType, isByValue, steps, onChange }: ScaleProps) {
  const translate = useTranslate();
  const instrument = useEquityTradeInstrument();
  const quantityType = instrument && extractInstrumentQuantityType(instrument);
  const currency = useReduxState(getEquityTradeOrderCurrency);
  const kind = isByValue ? 'value' : 'quantity';
  const maxAmount = useReduxState((state: EquityTradeRoot) => getEquityTradeOrderLimits(state, kind)?.maxAmount ?? Infinity);
  const stops = useMemo(() => getScaleStops(steps, maxAmount), [steps, maxAmount]);
  const chosen = useReduxState((state: EquityTradeRoot) => {
    const amount = getEquityTradeEnteredAmount(state, orderType);
    return stops.find(({ value }) => value === amount);
  });
  const unitValue = useReduxState(selectEquityTradeUnitValue);
  const formatMoney = useCurrencyFormatter('monetary-precision', currency);
  const formatWholeMoney = useCurrencyFormatter('precision-2', currency);
  const formatQuantity = useNumberFormatter('max-precision', instrument?.quantityPrecision ?? 0);
  const mark = useMemo(
    () =>
      isByValue && unitValue && quantityType
        ? { value: unitValue, text: translate(`trade.one-${quantityType}`, { price: formatWholeMoney(unitValue) }) }
        : undefined,
    [isByValue, unitValue, quantityType, translate, formatWholeMoney],
  );
  return (
    <SliderScale
      {...{ steps, stops, mark, onChange }}
      chosen={useDeferredValue(chosen)}
      maximumText={translate('trade.everything')}
      format={isByValue ? formatMoney : formatQuantity}
    />
  );
}

/** Follows no amount itself: whatever shows one does, and is drawn alone for each digit. */
const SliderContent = withShouldUpdateEquityTradeComponentCheck(function SliderContent({
  orderType,
  parentScrollViewRef,
  onAmountChange,
  onIsValueOrderChange,
  onSubmit,
}: Props) {
  const isByValue = useReduxState((state: EquityTradeRoot) => getIsEquityTradingValueOrderSelectedFromDropdown(state, orderType));
  const steps = useReduxState(isByValue ? selectEquityTradingQuantitiesByValue : selectEquityTradingQuantitiesByQuantity);
  const slide = useReduxAction(setSlidingForOrderType);
  // What one share costs stands above the slider.
  const markReach = useHeightWithText(14, 20);
  const change = useCallback((next: number | undefined) => onAmountChange(next ?? 0), [onAmountChange]);
  const field = useRef<SliderWithInputHandle>(null);
  useValueDidUpdate(isByValue, () => selectChosen(field));
  return (
    <>
      <TradeSliderWithInput
        {...{ field, orderType, isByValue, steps, parentScrollViewRef }}
        onChange={change}
        onSlidingStart={useCallback(() => slide(orderType), [slide, orderType])}
        onSlidingComplete={useCallback(() => slide(undefined), [slide])}
        onQuantityTypeChange={onIsValueOrderChange}
        onSubmit={onSubmit}
      >
        <CoreView flexGrow={1} minHeight={30} paddingBottom={isByValue ? markReach : 0} alignItems="center">
          <LockedQuantitiesInfo />
          <InPiesInfo />
          <MissingFunds />
        </CoreView>
      </TradeSliderWithInput>
      <Scale
        {...{ orderType, isByValue, steps }}
        onChange={useCallback(
          (amount: number) => {
            change(amount);
            selectChosen(field);
          },
          [change],
        )}
      />
    </>
  );
});

/** How much: the same in every tab of the ticket. */
export const EquityTradeSlider = memo(SliderContent);
