/*
 * Lets a customer convert money between two currencies of one pot by typing either amount, while
 * the opposite one comes from a quote that is renewed at an interval. One Input state holds the
 * pair, the typed side and its amount; useQuote turns it into a quote, and each render derives
 * from both the two amounts, the problem text and whether sending is possible. The currencies are
 * filled in once the wallets are ready, and until then no panel is drawn. Submitting passes the
 * amounts of that render to exchangeFunds and then opens the success screen.
 */
import { useRef, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { runAfterInteractions } from '@/core/layout/interactions';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useExecuteOnInterval } from '@/core/layout/useExecuteOnInterval';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { showAlert } from '@/core/ui/components/alerts';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { AmountInputHandle } from '@/core/ui/inputs/AmountInput';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useDebouncedLoader, useDebouncedValue } from '@/core/util/hooks';
import { floor } from '@/core/util/rounding';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { useTimeReached } from '@/core/util/timers';
import {
  type ExchangeQuote,
  type ExchangeSide,
  buildGetExchangeFundsConvertedAmountPayload,
  useGetExchangeFundsConvertedAmount,
  useGetExchangeFundsLimits,
} from '../exchangeEndpoints';
import type { ExchangeFundsParams } from '../exchangeFundsScreen';
import { chooseCurrencies, useCurrencyConvertWallets } from '../exchangeInputs';
import { useFxFee } from '../useFxFee';
import { exchangeFunds, exchanges } from './exchangeFunds';
import { exchangeFundsSuccessScreen } from './exchangeFundsSuccessScreen';
import { ExchangeSidePanel } from './ExchangeSidePanel';

/**
 * The amount belongs to the side named here. The opposite amount is never stored, only derived
 * from a quote, so the two can't contradict each other.
 */
type Input = { fromCurrency?: string; toCurrency?: string; side: ExchangeSide; amount?: number };

/**
 * A quote is renewed at this interval. One that came at 12:00:00 counts until 12:00:20, so a
 * single renewal may be late without the form losing its rate.
 */
const QUOTE_LIFE = 10 * Time.SECOND;
/** While the next quote is on its way the last one counts that long: after an absence, or on a slow network, the rate may be another. */
const LONGEST_QUOTE_LIFE = 2 * QUOTE_LIFE;
/**
 * In milliseconds: whoever types 125 without pausing asks for one quote, not for those of 1 and 12
 * as well.
 */
const TYPING_PAUSE = 250;

/** The quote for just this input, and until it comes the one before. */
function useQuote({ fromCurrency, toCurrency, side, amount }: Input) {
  // Lags behind the amount while the customer types; isAsked below compares the two, so that the
  // quote for 12 is not taken for that of 125.
  const askedAmount = useDebouncedValue(amount, TYPING_PAUSE);
  const payload = buildGetExchangeFundsConvertedAmountPayload(fromCurrency, toCurrency, askedAmount, side);
  const { data, error, isLoading, refresh } = useGetExchangeFundsConvertedAmount(payload);
  // One that is on its way would begin anew, and on a slow network never come.
  useExecuteOnInterval(QUOTE_LIFE, () => void (isLoading || refresh()), { disableIntervalSyncing: true });
  // The side is part of it because a quote's value is an amount of the opposite side: what 100
  // buys is not what 100 costs.
  const pair = `${fromCurrency}-${toCurrency}-${side}`;
  const latest = useRef<{ quote: ExchangeQuote; at: number; pair: string; amount?: number }>(undefined);
  // Written while rendering, so this same render can already show it. Comparing by identity stamps
  // the time once per quote object instead of at every render.
  if (data && data !== latest.current?.quote) latest.current = { quote: data, at: ServerTime.now(), pair, amount: askedAmount };
  // After a change of pair the previous quote is withheld at once, whereas after a change of
  // amount it stays on display.
  const shown = latest.current?.pair === pair ? latest.current : undefined;
  const isOld = useTimeReached(latest.current && latest.current.at + LONGEST_QUOTE_LIFE);
  const isAsked = askedAmount === amount && !error;
  // Only this one permits sending. It is null during the typing pause, after an error and once the
  // last quote is too old, while shown may still hold something to look at.
  const quote = isAsked && !isOld ? data : null;
  // An empty or zero amount waits for nothing, so it never counts as slow.
  const isSlow = useDebouncedLoader(isAsked && !!amount && !quote);
  return { quote, isSlow, shown, error, refresh };
}

/**
 * Serves as the layout gap and as part of the distance the panels travel; if the two differed,
 * they would not start exactly where the other one was.
 */
const PANELS_GAP = 10;

/** Lets the panels come from where the other one was. */
function useTradingPlaces() {
  // Runs from 1, where each panel lies in the other's place, to 0, where it lies in its own.
  const away = useSharedValue(0);
  const height = useSharedValue(0);
  const upper = useAnimatedStyle(() => ({ transform: [{ translateY: away.value * height.value }] }));
  const lower = useAnimatedStyle(() => ({ transform: [{ translateY: -away.value * height.value }] }));
  return {
    upper,
    lower,
    // Only the upper panel is measured and the lower one moves by the same distance, which relies
    // on equal heights. At a height of 120 they start 130 down and 130 up.
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => void (height.value = nativeEvent.layout.height + PANELS_GAP),
    trade() {
      // The currencies change places in the state at once, so the panels first jump back to where
      // these were and then slide home. Without the jump the value would go from 0 to 0 and
      // nothing would move.
      away.value = 1;
      away.value = withTiming(0, { duration: getMotionDuration(250) });
    },
  };
}

export function ExchangeFundsScreenContent({ sourceUI, potType, navigation: _navigation, ...params }: ScreenProps<ExchangeFundsParams>) {
  const t = useTranslate();
  const fxFee = useFxFee();
  // A requested amount to buy starts the form on the bought side. A toAmount of 0 counts as none,
  // so the form then starts on the sold side.
  const [input, setInput] = useState<Input>({ side: params.toAmount ? 'to' : 'from', amount: params.toAmount });
  const { fromCurrency, toCurrency, side, amount } = input;
  // The choice is spread over the input, so whatever chooseCurrencies leaves out, such as a
  // prefilled amount, stays as it was.
  const { currencies, wallets, getWalletValue, retry } = useCurrencyConvertWallets(potType, (ready) =>
    setInput({ ...input, ...chooseCurrencies(ready, { potType, ...params }) }),
  );
  const { data: limits, error: limitsError, refresh: refreshLimits } = useGetExchangeFundsLimits({});
  const { quote, isSlow, shown, error, refresh } = useQuote(input);
  const inputs = { from: useRef<AmountInputHandle>(null), to: useRef<AmountInputHandle>(null) };
  const shakeable = useShakeableRef();
  const { trade, upper, lower, onLayout } = useTradingPlaces();

  const formatSold = useCurrencyFormatter('precision-2', fromCurrency);
  const formatSoldShort = useCurrencyFormatter('monetary-precision', fromCurrency);
  const formatBought = useCurrencyFormatter('precision-2', toCurrency);
  const formatOne = useCurrencyFormatter('max-precision', fromCurrency, 0);
  // A forint is worth fractions of a cent.
  const formatRate = useCurrencyFormatter('range-precision', toCurrency, 2, (shown?.quote.rate ?? 1) < 0.1 ? 6 : 4);
  // "$1 = $1.53" names no currency.
  const getSign = (text: string) => text.replace(/[\d.,\s]/g, '');
  // Codes are added only if both texts leave the same sign once digits are gone: "$1" and "$1.53"
  // become "$1 USD = $1.53 CAD", while "€1" and "$1.08" stay bare.
  const writeRate = (one: string, other: string) =>
    getSign(one) === getSign(other) ? `${one} ${fromCurrency} = ${other} ${toCurrency}` : `${one} = ${other}`;
  const formatTime = useDateFormatter('00:00:00');

  const limitsFailure = limits ? null : limitsError;
  /** Another amount's quote stands in while this one's is on its way, not when it can't be had. */
  const quoteFailure = shown?.amount === amount ? null : error;
  // Falls back on the last quote of the pair, so the opposite field doesn't go blank between 100
  // and 200; it is greyed by isOld instead. A zero amount or a failure leaves it empty.
  const other = amount && !quoteFailure ? (quote ?? shown?.quote)?.value : undefined;
  // The typed amount goes to its own side untouched: with 50 typed as bought and a quote of 46.30,
  // this gives 46.30 and 50.
  const [fromAmount, toAmount] = side === 'from' ? [amount, other] : [other, amount];
  const held = getWalletValue(fromCurrency);
  // £5.008 is written as £5.01, which would then be too much.
  const balance = held > 0 ? floor(held, 2) : held;
  // An unknown amount counts as 0. At a balance of -5 even the empty form is therefore too much
  // and says there is nothing to sell; at 0 it says so only once there is an amount.
  const isTooMuch = fromCurrency !== undefined && (fromAmount ?? 0) > balance;
  const findLimit = (code: string | undefined) => limits?.find(({ currencyCode }) => currencyCode === code);
  // Without a limit there is no minimum. With a minimum of 10 and a balance of 50, selling 5 is
  // refused; with a balance of 10 or less, 5 may be sold.
  const { minValueSell: least = 0 } = findLimit(fromCurrency) ?? {};
  // Whoever has less than that may sell any part of it.
  const leastText =
    fromAmount && balance > least && fromAmount < least
      ? t('payments.exchange-funds.alert-amount-sell-min', { currencyAmount: formatSoldShort(least) })
      : undefined;
  const notOffered = limits ? [fromCurrency, toCurrency].find((code) => code && !findLimit(code)) : undefined;
  const isReady = Boolean(quote && fromAmount && toAmount && !isTooMuch && !notOffered && !leastText);
  // The first reason that applies wins. A quote whose value is 0 means the amount is too small to
  // yield anything.
  const problem = notOffered
    ? t('payments.exchange-funds.not-offered', { currency: notOffered })
    : isTooMuch
      ? balance > 0
        ? t('payments.exchange-funds.too-much', { amount: formatSold(balance) })
        : t('payments.exchange-funds.nothing-to-sell', { currency: fromCurrency })
      : quote && amount && !other
        ? t('payments.exchange-funds.too-little')
        : leastText;

  const submit = async (isHere: () => boolean) => {
    if (limitsFailure) return limitsFailure.handle();
    // While the limits are loading findLimit gives nothing, so this also keeps anything from being
    // sent before they are known.
    if (!fromCurrency || !toCurrency || !findLimit(fromCurrency) || !findLimit(toCurrency) || Object.keys(wallets).length === 0) return;
    if (!amount || isTooMuch) return shakeable.current?.shake(amount ? undefined : 'amount');
    if (leastText) {
      return showAlert({
        title: leastText,
        buttons: [{ text: t('UIControls.OK'), style: 'cancel' }],
        // Returns to the field the customer typed in, even if it is the derived sold amount that
        // falls short.
        onWillClose: () => runAfterInteractions(() => inputs[side].current?.focus()),
      });
    }
    if (!quote || !fromAmount || !toAmount) return error?.handle();
    // These are the amounts on screen at the press; a quote arriving later doesn't alter them.
    // Just the typed one goes to the server, the other helps to recognise the booking.
    const exchanged = await exchangeFunds({ potType, fromCurrency, toCurrency, fromAmount, toAmount, side }, isHere);
    if (!exchanged) return;
    AmplitudeLogger.logEvent('exchange-success', {
      sourceUI,
      fromCurrency,
      toCurrency,
      fromAmount,
      toAmount,
      fxFeeEur: quote.feeInEur,
      pot: potType,
    });
    // Without booked amounts the displayed ones stand in, and the derived side is marked as
    // quoted: 100 typed as sold stays exact, the 108 bought is approximate.
    const { booked } = exchanged;
    const converted = {
      convertedFrom: { amount: booked?.fromAmount ?? fromAmount, currency: fromCurrency, isQuoted: !booked && side === 'to' },
      convertedTo: { amount: booked?.toAmount ?? toAmount, currency: toCurrency, isQuoted: !booked && side === 'from' },
    };
    await exchangeFundsSuccessScreen.open(converted, { behaviour: 'replace-all' });
  };
  // The zeros for unknown amounts are never seen, as the hint is given only when the form is
  // ready.
  const outcome = { fromAmount: formatSold(fromAmount ?? 0), toAmount: formatBought(toAmount ?? 0) };
  const { isSending, getBottomActions } = exchanges.useForm({
    submit,
    describe: () => ({ problem, hint: isReady ? t('payments.exchange-funds.outcome', outcome) : undefined, isReady }),
    clear: () => setInput({ ...input, amount: undefined }),
  });

  // Must come before the check of the currencies, which a failed load can leave unset and the
  // loader would then spin on. Hooks belong above these returns, since React needs them in the
  // same order at every render.
  if (retry) return <Retry onRetry={retry.execute} isLoading={retry.isLoading} message={t('payments.exchange-funds.failed')} />;
  if (!fromCurrency || !toCurrency) {
    const only = fromCurrency ?? toCurrency;
    return only ? <PresentationView subtitle={t('payments.exchange-funds.one-currency', { currency: only })} /> : <Loader />;
  }

  const swap = () => {
    trade();
    // The amount stays with its currency: selling a typed 100 EUR for USD becomes buying 100 EUR
    // with USD, so the side flips too.
    setInput({ fromCurrency: toCurrency, toCurrency: fromCurrency, side: side === 'from' ? 'to' : 'from', amount });
  };
  const select = (changed: ExchangeSide) => (code: string) => {
    if (isSending) return;
    // Choosing the opposite panel's currency swaps the two, as otherwise both sides would have the
    // same one: picking USD above in EUR to USD gives USD to EUR.
    if (code === (changed === 'from' ? toCurrency : fromCurrency)) swap();
    else setInput({ ...input, [changed === 'from' ? 'fromCurrency' : 'toCurrency']: code });
  };
  const getPanel = (own: ExchangeSide) => ({
    side: own,
    potType,
    sourceUI,
    currencies,
    onCurrencySelect: select(own),
    // Typing in a panel makes its side the leading one, and the other amount is then derived.
    // While sending, changes are dropped so that the form keeps what was sent.
    onAmountChange: (next: number | undefined) => isSending || setInput({ ...input, side: own, amount: next }),
    isOld: own !== side && !quote,
    inputRef: inputs[own],
  });
  const bottomActions = getBottomActions({
    text: fromAmount ? t('payments.exchange-funds.convert-amount', { amount: formatSold(fromAmount) }) : t('label.convert'),
    testID: 'exchange-funds-button',
  });
  // Nothing can be sent before the limits and the rate are known, so a press would do nothing.
  bottomActions.primaryButton.loading ||= (isSlow && !isTooMuch) || (isReady && !limits && !limitsError);
  // The swap button lies in a layer over both panels, and box-none lets touches beside it through
  // to the fields. Retry renews limits and quote together, as either may have failed.
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: 10 }}
      bottomActionsProps={bottomActions}
    >
      <CoreAnimations.Shakeable ref={shakeable}>
        <CoreView gap={PANELS_GAP}>
          <Animated.View style={upper} onLayout={onLayout}>
            <ExchangeSidePanel {...getPanel('from')} currency={fromCurrency} amount={fromAmount} {...{ balance, isTooMuch }} />
          </Animated.View>
          <Animated.View style={lower}>
            <ExchangeSidePanel
              {...getPanel('to')}
              currency={toCurrency}
              amount={toAmount}
              balance={getWalletValue(toCurrency)}
              isTooMuch={false}
            />
          </Animated.View>
          <CoreView {...fillParent} alignItems="center" justifyContent="center" pointerEvents="box-none">
            <Icon
              name="convert-orientation-vertical"
              size={20}
              color="brand"
              containerSize={36}
              backgroundColor="mainBackground"
              onPress={swap}
              disabled={isSending}
              aria-label={t('payments.exchange-funds.swap')}
              testID="exchange-swap-button"
            />
          </CoreView>
        </CoreView>
      </CoreAnimations.Shakeable>
      {limitsFailure || quoteFailure ? (
        <Retry flex="unset" minHeight={92} onRetry={() => Promise.all([refreshLimits(), refresh()])} />
      ) : (
        <CoreView marginTop={10}>
          <KeyValueItem.HorizontalV2
            keyText={shown ? t('payments.exchange-funds.rate', { time: formatTime(shown.at) }) : t('payments.exchange-funds.rate-unknown')}
            valueText={shown && writeRate(formatOne(1), formatRate(shown.quote.rate))}
            valueColor={error ? 'warning' : undefined}
            loadingValue={!shown}
          />
          <HorizontalSeparator />
          <KeyValueItem.HorizontalV2
            keyText={t('payments.exchange-funds.fee', { fee: fxFee })}
            valueText={formatSold(amount ? (shown?.quote.fee ?? 0) : 0)}
            valueColor={quote ? undefined : 'text2'}
            loadingValue={!shown}
          />
        </CoreView>
      )}
    </CoreScrollView>
  );
}
