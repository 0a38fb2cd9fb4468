import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CryptoOrderSuggestedAmount } from '@/core/schemas/orders';
import { useGetCryptoOrderSuggestedAmounts } from '../cryptoOrderEndpoints';
import { applySuggestion } from './cryptoTicket';
import { useCryptoTradeLimits } from './cryptoTradeHooks';
import type { SuggestionProps } from './cryptoTradeInput';
import { changeCryptoTicket, getCryptoTradeScreenState, useCryptoTradeDirection, useCryptoTradeOrderCurrency } from './cryptoTradeStore';
import { setLimitPercent, useLimitPriceState } from './setLimitPriceStore';

function logTap(label: string, suggestion: CryptoOrderSuggestedAmount, sourceUI: string): void {
  const ticket = getCryptoTradeScreenState();
  if (!ticket) return;
  const { direction, ticker, orderType, isValueOrder } = ticket;
  const filledAmount = suggestion.type === 'MAX' ? undefined : suggestion.amount;
  const { type } = suggestion;
  AmplitudeLogger.logEvent('trade-suggested-amount-tap', {
    label,
    filledAmount,
    type,
    direction,
    ticker,
    orderType,
    isValueOrder,
    sourceUI,
  });
}

/** Nothing when there is none to offer. */
export function useCryptoTradeScreenContentInputSuggestionProps(
  onFill: () => void,
): SuggestionProps<CryptoOrderSuggestedAmount> | undefined {
  const translate = useTranslate();
  const direction = useCryptoTradeDirection();
  const currency = useCryptoTradeOrderCurrency();
  const limits = useCryptoTradeLimits();
  const formatMoney = useCurrencyFormatter('monetary-precision', currency);
  const formatPercent = usePercentFormatter('integer');
  const { data, isLoadingWithNoData } = useGetCryptoOrderSuggestedAmounts(
    direction ? { query: { type: 'ORDER', direction, ...(direction === 'buy' && { currency }) } } : null,
  );
  if (!data?.length && !isLoadingWithNoData) return undefined;
  return {
    suggestions: (data ?? []).map((suggestion) => ({
      label:
        suggestion.type === 'MAX'
          ? translate('trade.everything')
          : (suggestion.type === 'VALUE' ? formatMoney : formatPercent)(suggestion.amount),
      value: suggestion,
      // Of what there is.
      disabled: suggestion.type !== 'VALUE' && (!limits.quantity || !limits.value),
    })),
    suggestionsLoading: !data,
    onSuggestionPress({ label, value }) {
      onFill();
      logTap(label, value, 'trade');
      changeCryptoTicket((ticket) => applySuggestion(ticket, value, limits));
    },
  };
}

const MINUS = '-';

/** Distances from the current price, if there are any. On a phone's keypad a minus begins one that is below it. */
export function useCryptoTradeSetLimitPriceInputSuggestionProps(
  hasMinus: boolean,
  onFill: () => void,
  replaceText: (text: string) => void,
): SuggestionProps<number | typeof MINUS> | undefined {
  const direction = useCryptoTradeDirection();
  const formatPercent = usePercentFormatter('integer', 'exceptZero');
  const state = useLimitPriceState();
  const { data, isLoadingWithNoData } = useGetCryptoOrderSuggestedAmounts(direction ? { query: { type: 'SET_LIMIT', direction } } : null);
  const percentages = (data ?? []).flatMap((suggestion) =>
    suggestion.type === 'PERCENTAGE' ? [{ label: formatPercent(suggestion.amount), value: suggestion.amount }] : [],
  );
  if (percentages.length === 0 && !isLoadingWithNoData) return undefined;
  const isMinusOffered = hasMinus && state?.isPercentSelected && state.isInputEmpty && percentages.length > 0;
  return {
    suggestions: isMinusOffered ? [{ label: MINUS, value: MINUS }, ...percentages] : percentages,
    suggestionsLoading: percentages.length === 0,
    onSuggestionPress({ label, value }) {
      if (value === MINUS) {
        AmplitudeLogger.logEvent('trade-set-target-price-suggested-minus-sign-tap');
        return replaceText(MINUS);
      }
      onFill();
      setLimitPercent(value);
      logTap(label, { type: 'PERCENTAGE', amount: value }, 'set-limit-price');
    },
  };
}
