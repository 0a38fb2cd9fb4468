import { type Ref, memo, useCallback, useMemo } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useCurrencyFormatter, useNumberFormatter } from '@/core/l10n/formatterHooks';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { PressAction } from '@/core/ui/pressAction';
import type { ScrollViewRef } from '@/core/ui/scrollToElementInScrollView';
import type { SliderWithInputHandle } from '@/core/ui/slider/SliderWithInput';
import { useColors } from '@/core/ui/theme';
import { extractInstrumentQuantityType } from '@/features/instruments/instrumentFacts';
import { useInstrumentQuantityWithUnitsFormatter } from '@/features/instruments/instrumentFormatters';
import { useEquityPositionLockedQuantityForInstrument } from '@/store/account/positions';
import {
  getCurrentEquityTradeOrderCost,
  selectEquityTicketFreeFunds,
  selectEquityTradeCurrencySelectionType,
  selectEquityTradeMissingFunds,
  getEquityTradeOrderCurrency,
  getEquityTradeOrderDirection,
  getEquityTradeOrderLimits,
  getEquityTradeFocusedInputOrderType,
  getEquityTradeOrderQuantity,
  getEquityTradeOrderValue,
  selectEquityTradeUnitValue,
  getIsEquityTradingValueOrderSelectedFromDropdown,
  getIsUpdatingTradingCurrency,
  selectEquityTradingQuantitiesByQuantity,
  selectEquityTradingQuantitiesByValue,
} from '../equityTradeSelectors';
import { type EquityTradeRoot, equityTradeSlice } from '../equityTradeSlice';
import type { EquityOrderType } from '../ticket/equityTicket';
import { useEquityTradeInstrument } from '../ticket/equityTicketHooks';
import { instrumentLockedQuantitiesFlyout } from '../ticket/lockedQuantities';
import { useInvalidateLockedQuantitiesBreakdown, useShouldDisplayLockedQuantitiesInfo } from '../ticket/useLockedQuantities';
import { SliderScale } from './SliderScale';
import { withShouldUpdateEquityTradeComponentCheck } from './ticketRedraw';
import { TradeSliderWithInput } from './TradeSliderWithInput';

type Props = {
  orderType: EquityOrderType;
  ref?: Ref<SliderWithInputHandle>;
  parentScrollViewRef?: ScrollViewRef;
  onAmountChange: (amount: number) => void;
  /** Opens the choice between value and quantity, where there is one. */
  onIsValueOrderChange?: PressAction;
};

const { setFocusedInputOrderType, setSlidingForOrderType, changeCurrency } = equityTradeSlice.actions;

const MONEY_DECIMALS = 2;
const selectFundsByCurrency = ({ equityTrade }: EquityTradeRoot) => (equityTrade.open ? equityTrade.freeFundsByCurrency : undefined);

/** Another currency to pay with, or to be paid in. */
function useCurrencyChoice() {
  const translate = useTranslate();
  const currency = useReduxState(getEquityTradeOrderCurrency);
  const selection = useReduxState(selectEquityTradeCurrencySelectionType);
  const funds = useReduxState(selectFundsByCurrency);
  const change = useReduxAction(changeCurrency);
  const languageCode = useTranslationLanguageCode();
  const { toggle } = selectableList.useOpen(() => ({
    title: translate('trade.currency'),
    initialSelectedItemId: currency,
    items: Object.entries(funds ?? {}).map(([id, amount]) => ({
      id,
      title: id,
      description: NumberFormatters.localised.currency['precision-2'](languageCode, id)(amount),
    })),
    onItemSelect: change,
  }));
  const open = useCallback(() => void toggle(), [toggle]);
  return selection === 'enabled' ? open : undefined;
}

/** Why less can be sold than is held. */
const LockedQuantitiesInfo = memo(function LockedQuantitiesInfo() {
  const translate = useTranslate();
  const { text2 } = useColors();
  const instrument = useEquityTradeInstrument();
  const locked = useEquityPositionLockedQuantityForInstrument(instrument);
  const format = useInstrumentQuantityWithUnitsFormatter(instrument);
  const opener = instrumentLockedQuantitiesFlyout.useOpen(() => ({ ticker: instrument?.ticker ?? '' }));
  useInvalidateLockedQuantitiesBreakdown(instrument);
  if (!useShouldDisplayLockedQuantitiesInfo()) return null;
  return (
    <CoreView flexDirection="row" alignItems="center" gap={5} marginTop={6} onPress={opener} testID="locked-quantities-info">
      <CoreText.FinePrint color={text2} monospacedDigits>
        {translate('trade.locked', { quantity: format(locked ?? 0) })}
      </CoreText.FinePrint>
      <Icon name="info-small" size={14} color="altIcon" />
    </CoreView>
  );
});

const SliderContent = withShouldUpdateEquityTradeComponentCheck(function SliderContent({
  ref,
  orderType,
  parentScrollViewRef,
  onAmountChange,
  onIsValueOrderChange,
}: Props) {
  const translate = useTranslate();
  const { negative } = useColors();
  const instrument = useEquityTradeInstrument();
  const quantityType = instrument && extractInstrumentQuantityType(instrument);
  const quantityPrecision = instrument?.quantityPrecision ?? 0;
  const currency = useReduxState(getEquityTradeOrderCurrency);
  const isBuy = useReduxState(getEquityTradeOrderDirection) !== 'sell';
  const isByValue = useReduxState((state: EquityTradeRoot) => getIsEquityTradingValueOrderSelectedFromDropdown(state, orderType));
  const quantity = useReduxState((state: EquityTradeRoot) => getEquityTradeOrderQuantity(state, orderType));
  const value = useReduxState((state: EquityTradeRoot) => getEquityTradeOrderValue(state, orderType));
  const steps = useReduxState(isByValue ? selectEquityTradingQuantitiesByValue : selectEquityTradingQuantitiesByQuantity);
  const limits = useReduxState((state: EquityTradeRoot) => getEquityTradeOrderLimits(state, isByValue ? 'value' : 'quantity'));
  const freeFunds = useReduxState(selectEquityTicketFreeFunds);
  const cost = useReduxState(getCurrentEquityTradeOrderCost);
  const missingFunds = useReduxState(selectEquityTradeMissingFunds);
  const unitValue = useReduxState(selectEquityTradeUnitValue);
  const chooseCurrency = useCurrencyChoice();
  const focus = useReduxAction(setFocusedInputOrderType);
  const slide = useReduxAction(setSlidingForOrderType);

  const formatMoney = useCurrencyFormatter('monetary-precision', currency);
  const formatWholeMoney = useCurrencyFormatter('precision-2', currency);
  const formatQuantity = useNumberFormatter('max-precision', quantityPrecision);
  const change = useCallback((next: number | undefined) => onAmountChange(next ?? 0), [onAmountChange]);
  const amount = isByValue ? value : quantity;
  /** Money always buys something: without any costs to go by nobody knows how much. */
  const knownQuantity = value ? quantity || undefined : quantity;
  const isTyping = useReduxState(getEquityTradeFocusedInputOrderType) === orderType;
  const maxAmount = limits?.maxAmount ?? Infinity;
  const mark = useMemo(
    () =>
      isByValue && unitValue && quantityType
        ? { value: unitValue, text: translate(`trade.one-${quantityType}`, { price: formatWholeMoney(unitValue) }) }
        : undefined,
    [isByValue, unitValue, quantityType, translate, formatWholeMoney],
  );
  const startSliding = useCallback(() => slide(orderType), [slide, orderType]);
  const endSliding = useCallback(() => slide(undefined), [slide]);
  return (
    <>
      <TradeSliderWithInput
        ref={ref}
        steps={steps}
        value={amount || undefined}
        onChange={change}
        parentScrollViewRef={parentScrollViewRef}
        mainValue={{ type: isByValue ? 'currencyAmount' : 'quantity', quantityType }}
        altValue={
          isByValue
            ? {
                type: 'quantity',
                value: knownQuantity,
                quantityType,
                estimated: !!quantity,
                minimumFractionDigits: 0,
                maximumFractionDigits: 6,
              }
            : { type: 'currencyAmount', value, currency, estimated: !!value, minimumFractionDigits: 2, maximumFractionDigits: 2 }
        }
        amountInputProps={{
          currency: isByValue ? currency : undefined,
          placeholder: '0',
          // Pennies stand whole, but for who types them.
          minimumFractionDigits: isByValue && !isTyping && amount && !Number.isInteger(amount) ? MONEY_DECIMALS : 0,
          maximumFractionDigits: isByValue ? MONEY_DECIMALS : quantityPrecision,
          maximumIntegerDigits: 10,
          onFocus: () => focus(orderType),
          onBlur: () => focus(undefined),
        }}
        onSlidingStart={startSliding}
        onSlidingComplete={endSliding}
        allowQuantityTypeChange={onIsValueOrderChange !== undefined}
        onQuantityTypeChange={onIsValueOrderChange}
        shouldShowDepositButton={isBuy || chooseCurrency !== undefined}
        depositButtonDisableFundsIndicator={!isBuy}
        freeFunds={isBuy ? freeFunds : undefined}
        currency={currency}
        tradeValue={cost}
        isCurrencyChanging={useReduxState(getIsUpdatingTradingCurrency)}
        depositButtonOnCurrencyPress={chooseCurrency}
      >
        <CoreView flexGrow={1} minHeight={30} alignItems="center">
          <LockedQuantitiesInfo />
          {missingFunds !== undefined && (
            <CoreText.FinePrint color={negative} monospacedDigits textAlign="center" marginTop={6}>
              {translate('trade.missing-funds', { amount: formatWholeMoney(missingFunds) })}
            </CoreText.FinePrint>
          )}
        </CoreView>
      </TradeSliderWithInput>
      <SliderScale
        steps={steps}
        maxAmount={maxAmount}
        value={steps.some((step) => step.value === amount) ? amount : undefined}
        maximumText={translate('trade.everything')}
        format={isByValue ? formatMoney : formatQuantity}
        onChange={change}
        mark={mark}
      />
    </>
  );
});

/** How much: the same in every tab of the ticket. */
export const EquityTradeSlider = memo(SliderContent);
