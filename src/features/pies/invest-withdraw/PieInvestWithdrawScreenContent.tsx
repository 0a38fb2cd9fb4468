import { useEffect, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import Animated from 'react-native-reanimated';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getReduxState, useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { pieInvestWithdrawFetchOrdersLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useAccountCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { showAlert } from '@/core/ui/components/alerts';
import { ensureHasNetworkConnection } from '@/core/ui/components/ensureHasNetworkConnection';
import { informationFlyout } from '@/core/ui/components/generalFlyouts';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { AmountInput } from '@/core/ui/inputs/AmountInput';
import { Retry } from '@/core/ui/Retry';
import type { ScalingThresholds } from '@/core/ui/scaleFontSize';
import { CoreSlider } from '@/core/ui/slider/CoreSlider';
import { sortByDescending } from '@/core/util/collections';
import { useEventCallback, useValueDidUpdate } from '@/core/util/hooks';
import { floor } from '@/core/util/rounding';
import { getSliderRawValue } from '@/core/util/sliderSteps';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { useEquityTradingFreeFunds } from '@/features/trading/useEquityTradingFreeFunds';
import { dismissKeyboard } from '@/platform/keyboard';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { handlePieInvestInsufficientFundsError } from '../handlePieInvestInsufficientFundsError';
import { PieCompositionOverview } from '../PieCompositionOverview';
import { openPieMinInvestFlyout } from '../pieMinInvestmentFlyout';
import { PieOrderItem } from '../PieOrderItem';
import { PieSize, PieSizeConfig } from '../pieSizes';
import { PieSliceSumIndicator } from '../PieSliceSumIndicator';
import { getPie, getPieHoldings, getPieInstitutionalPieId } from '../pieStore';
import { reviewPieActionScreen } from '../review/reviewPieActionScreen';
import { pieActions } from '../sendPieAction';
import {
  type PieInvestWithdrawProblem,
  checkPieInvestWithdraw,
  getAmountFromFreeFunds,
  getLeastWithdrawal,
} from './checkPieInvestWithdraw';
import { getCustomDistribution } from './customDistribution';
import { DistributionPicker } from './DistributionPicker';
import { PieCashItem } from './PieCashItem';
import { PieCustomOrderItem } from './PieCustomOrderItem';
import { PieInvestWithdrawDepositButton } from './PieInvestWithdrawDepositButton';
import {
  type OpenPieInvestWithdraw,
  getOrdersKey,
  selectPieInvestWithdraw,
  getPieInvestWithdrawActionReviewRequestBody,
  selectPieInvestWithdrawOrders,
  getPieInvestWithdrawTotalAmount,
  pieInvestWithdrawSlice,
} from './pieInvestWithdrawSlice';
import { getPieWithdrawStepRanges } from './pieWithdrawal';
import { maybeSubmitPieInvestWithdraw } from './submitPieInvestWithdraw';
import { usePieAfterOrders } from './usePieAfterOrders';

const { fetchOrders, setAmount } = pieInvestWithdrawSlice.actions;

/** Money into a pie, or out of it: how much, and what it buys or sells. */
export function PieInvestWithdrawScreenContent() {
  const state = useReduxState(selectPieInvestWithdraw);
  // It closes before the screen has gone.
  const last = useRef<OpenPieInvestWithdraw>(undefined);
  if (state.open) last.current = state;
  return last.current ? <Content state={last.current} /> : null;
}

function Content({ state }: { state: OpenPieInvestWithdraw }) {
  const { mode, amount, distributionType, withdrawAll, fetchFailed, tickers, dataByTicker } = state;
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const formatShort = useAccountCurrencyFormatter('monetary-precision');
  const scrollView = useRef<ScrollViewInstance>(null);
  const amountEntry = useShakeableRef();
  const sumIndicator = useShakeableRef();
  const [isSliding, setIsSliding] = useState(false);
  const askForOrders = useReduxAction(fetchOrders);
  const isFetching = useReduxState(selectIsLoading(pieInvestWithdrawFetchOrdersLoader));
  const changeAmount = useReduxAction(setAmount);
  const freeFunds = useEquityTradingFreeFunds();

  const isCustom = distributionType === 'CUSTOM' && !withdrawAll;
  const distribution = getCustomDistribution(state);
  // Without an amount nothing shows how much of it is given away.
  const isDistributionComplete = amount === 0 || distribution.given === distribution.total;
  const usedPieCash = state.usedPieCash?.change ?? 0;
  const isWaiting = !fetchFailed && state.ordersKey !== getOrdersKey(state) && amount > 0;
  const problem = checkPieInvestWithdraw({
    ...state,
    ...{ isCustom, isDistributionComplete, usedPieCash },
    isWaitingForOrders: isWaiting,
    // As long as nobody knows what is there, the service decides.
    freeFunds: freeFunds ?? Infinity,
    getHeldValue: (ticker) => getHeldValue(state, ticker),
  });
  const orders = sortByDescending(
    tickers.filter((ticker) => dataByTicker[ticker]!.change > 0 || dataByTicker[ticker]!.allShares),
    (ticker) => dataByTicker[ticker]!.change,
  );
  // There is nothing to review where the pie's cash pays it, or all of the pie is worth too little for a preview.
  const isSentAtOnce = mode === 'withdraw' && !problem && !isWaiting && orders.length === 0;
  useDistributionLog(state);

  const react = ({ type, ticker }: PieInvestWithdrawProblem) => {
    const alertWith = (key: string, limit: number, title?: string) =>
      showAlert({ title, message: translate(key, { currencyAmount: formatShort(limit) }) });
    switch (type) {
      case 'distribution':
        return sumIndicator.current?.shake('split');
      case 'zero-amount':
        return amountEntry.current?.shake('amount');
      case 'insufficient-funds':
        return handlePieInvestInsufficientFundsError({
          requiredAmount: getAmountFromFreeFunds({ amount, usedPieCash }),
          sourceUI: 'pie-invest',
        });
      case 'min-amount':
        return alertWith('AmountViewController.alertMin', getLeastWithdrawal(state));
      case 'max-amount':
        return alertWith('AmountViewController.alertMax', state.maxAmount ?? 0);
      case 'instrument-min':
        return alertWith('AmountViewController.alertMin', state.minInstrumentTradeValue, getInstrument(ticker)?.fullName ?? ticker);
      case 'instrument-max':
        return alertWith('AmountViewController.alertMax', getHeldValue(state, ticker), getInstrument(ticker)?.fullName ?? ticker);
      default:
        return undefined;
    }
  };
  const waitForOrders = useWaitUntil(!isWaiting);
  const goOn = useEventCallback(async (isHere: () => boolean, wasReady: boolean) => {
    if (problem) return react(problem);
    // Its button has said "Review" until now.
    if (isWaiting || (isSentAtOnce && !wasReady) || !ensureHasNetworkConnection()) return;
    dismissKeyboard();
    await reviewOrSubmit(state, isHere);
  });
  const { isSending, getBottomActions } = pieActions.useForm({
    subject: state.pieId,
    async submit(isHere) {
      if (!problem) await waitForOrders();
      if (isHere()) await goOn(isHere, !isWaiting);
    },
    describe: () => ({ isReady: !problem && !isWaiting }),
    clear: () => changeAmount(0),
  });

  const isTooLittleForAll = distributionType === 'BY_TARGETS' || amount < state.minAmount;
  const bottomActions = getBottomActions({
    text: isSentAtOnce ? translate('pie.review-action.title.withdraw', { amount: format(amount) }) : translate('pies.invest.review'),
    testID: 'pie-invest-withdraw-review',
  });
  return (
    <CoreScrollView ref={scrollView} scrollEnabled={!isSliding} bottomActionsProps={bottomActions}>
      <AmountInRing
        {...{ state, freeFunds, isSending }}
        shakeableRef={amountEntry}
        onSubmit={isSentAtOnce ? undefined : bottomActions.primaryButton.onPress}
      >
        {isCustom && amount > 0 && (
          <CoreAnimations.Shakeable ref={sumIndicator} style={{ position: 'absolute', right: 20, bottom: 10 }}>
            <PieSliceSumIndicator
              size={50}
              width={3}
              overflowWidth={3}
              progressValue={distribution.total > 0 ? (100 * distribution.given) / distribution.total : 100}
              progressColor="brand"
              overflowProgressColor="negative"
              pulse={!isDistributionComplete}
            />
          </CoreAnimations.Shakeable>
        )}
      </AmountInRing>
      {mode === 'withdraw' ? <WithdrawSlider state={state} onSliding={setIsSliding} /> : <Minimum amount={state.minAmount} />}
      <DistributionPicker
        mode={mode}
        currentDistributionType={distributionType}
        canChangeFundDistributionType={tickers.length > 1}
        isLoading={isWaiting || isSending}
      />
      {fetchFailed ? (
        <Retry
          flex="unset"
          height={200}
          marginHorizontal={20}
          message={translate('pies.invest.split-failed')}
          isLoading={isFetching}
          onRetry={() => askForOrders()}
        />
      ) : (
        <CoreView opacity={isWaiting && !isCustom ? 0.5 : 1} marginTop={5}>
          <PieCashItem />
          {isCustom
            ? amount > usedPieCash || mode === 'invest'
              ? tickers.map((ticker) => (
                  <PieCustomOrderItem
                    key={ticker}
                    ticker={ticker}
                    max={mode === 'invest' ? amount : Math.min(amount, getHeldValue(state, ticker))}
                    parentScrollViewRef={scrollView}
                    onSlidingStart={() => setIsSliding(true)}
                    onSlidingComplete={() => setIsSliding(false)}
                  />
                ))
              : null
            : orders.map((ticker) => <Order key={ticker} data={dataByTicker[ticker]!} />)}
          {!isCustom && amount > 0 && !isWaiting && orders.length > 0 && orders.length < tickers.length && (
            <CoreText.DescriptionLight color="text2" marginHorizontal={20} marginTop={10}>
              {translate(isTooLittleForAll ? 'pies.invest.too-little-for-all' : `pies.invest.skipped.${mode}`)}
            </CoreText.DescriptionLight>
          )}
        </CoreView>
      )}
    </CoreScrollView>
  );
}

/** For a press that came before it was so. Who leaves doesn't wait on. */
function useWaitUntil(isSo: boolean): () => Promise<void> {
  const goOn = useRef<() => void>(undefined);
  useEffect(() => {
    if (isSo) goOn.current?.();
  }, [isSo]);
  useEffect(() => () => goOn.current?.(), []);
  return async () => {
    if (!isSo) await new Promise<void>((resolve) => (goOn.current = resolve));
  };
}

/** Rounded up, it would be more than there is to sell. */
const getHeldValue = ({ pieId }: OpenPieInvestWithdraw, ticker: string): number =>
  floor(getPieHoldings(pieId)?.find((slice) => slice.ticker === ticker)?.result.priceAvgValue ?? 0, 2);

function Order({ data: { ticker, change, percent, allShares } }: { data: OpenPieInvestWithdraw['dataByTicker'][string] }) {
  const format = useAccountCurrencyFormatter('precision-2');
  const formatPercent = usePercentFormatter('integer');
  return (
    <PieOrderItem
      instrumentTicker={ticker}
      rightText={`${allShares ? '~' : ''}${format(change)}${percent === 0 ? '' : ` (${formatPercent(percent)})`}`}
    />
  );
}

/** Freezes what is on display: that is reviewed, and that is sent. */
async function reviewOrSubmit(state: OpenPieInvestWithdraw, isFormHere: () => boolean): Promise<void> {
  const { mode, pieId } = state;
  const orders = getReduxState(selectPieInvestWithdrawOrders);
  const actionReviewRequestData = getReduxState(getPieInvestWithdrawActionReviewRequestBody);
  const freePieCash = state.usedPieCash?.change ?? 0;
  const submit = async (isHere: () => boolean) => {
    if (ensureHasNetworkConnection()) await maybeSubmitPieInvestWithdraw({ ...state, orders, freePieCash }, isHere);
  };
  if (actionReviewRequestData.valueOrders.length > 0 || actionReviewRequestData.quantityOrders.length > 0) {
    const totalAmount = getReduxState(getPieInvestWithdrawTotalAmount);
    await reviewPieActionScreen.open({ pieId, actionReviewRequestData, totalAmount, freePieCash, onSubmit: submit, actionType: mode });
  } else if (mode === 'withdraw' || (await askToKeepAsCash())) await submit(isFormHere);
}

/** Too little for any order: all of it would wait in the pie. */
async function askToKeepAsCash(): Promise<boolean> {
  let isAgreed = false;
  await ask(informationFlyout, {
    title: translate('label.keep-in-mind'),
    message: translate('pie.invest.min-investment.info.description'),
    button: translate('label.continue'),
    onButtonPress: () => (isAgreed = true),
    textAlign: 'left',
    isButtonDocked: true,
  });
  return isAgreed;
}

function useDistributionLog({ mode, pieId, distributionType }: OpenPieInvestWithdraw): void {
  useValueDidUpdate(distributionType, (distribution) =>
    AmplitudeLogger.logEvent(`pie-${mode}-fund-distribution-changed`, {
      pieId,
      distribution,
      institutionalPieId: getPieInstitutionalPieId(pieId),
    }),
  );
}

/** A longer amount has smaller letters: it never leaves the ring. */
const thresholds: ScalingThresholds = [
  [7, 0.85],
  [8, 0.75],
  [9, 0.66],
  [10, 0.6],
  [11, 0.54],
  [12, 0.49],
  [14, 0.42],
];
/** The ring of the pie's page is that much larger: it shrinks into place. */
const shrink = { from: { transform: [{ scale: 1.45 }] }, to: { transform: [{ scale: 1 }] } };

type RingProps = {
  state: OpenPieInvestWithdraw;
  freeFunds: number | undefined;
  shakeableRef: ReturnType<typeof useShakeableRef>;
  isSending: boolean;
  onSubmit?: () => void;
  children?: React.ReactNode;
};

function AmountInRing({ state, freeFunds, shakeableRef, isSending, onSubmit, children }: RingProps) {
  const { mode, amount, maxAmount, pieId } = state;
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const changeAmount = useReduxAction(setAmount);
  const available = mode === 'invest' ? freeFunds : maxAmount;
  // Until the service has said how much of it the amount takes, it may be all.
  const pieCash = state.ordersKey === getOrdersKey(state) ? state.usedPieCash?.change : getPie(pieId)?.result.cash;
  return (
    <CoreView alignItems="center">
      <Animated.View style={{ animationName: shrink, animationDuration: getMotionDuration(250) }}>
        <PieCompositionOverview slices={usePieAfterOrders(state)} size={PieSize.Large} renderAllSlicesAsBalanced={false}>
          <CoreAnimations.Shakeable ref={shakeableRef} style={{ alignItems: 'center', gap: 5 }}>
            <AmountInput
              value={amount}
              onChange={(next = 0) => next !== amount && changeAmount(next)}
              currency={useAccountCurrencyCode()}
              fontSize={42}
              height={50}
              fontWeight={420}
              scalingThresholds={thresholds}
              minimumFractionDigits={0}
              maximumFractionDigits={2}
              maximumIntegerDigits={8}
              color="text1"
              placeholder="0"
              placeholderTextColor="text2"
              prefixGap={2}
              valueWhenEmptyOnBlur="zero"
              controlledWhileFocused
              isSending={isSending}
              onSubmit={onSubmit}
              autoFocus={mode === 'invest'}
              takesKeys
              aria-label={translate('label.amount')}
              testID="pie-amount"
            />
            {available !== undefined && (
              <CoreText.Caption
                plain
                monospacedDigits
                color="text2"
                textAlign="center"
                lineHeight="compact"
                // Larger letters take two lines inside the ring.
                maxWidth={PieSizeConfig[PieSize.Large].size - 45}
                testID="pie-amount-available"
              >
                {translate(`pies.invest.available.${mode}`, { amount: format(available) })}
              </CoreText.Caption>
            )}
          </CoreAnimations.Shakeable>
        </PieCompositionOverview>
      </Animated.View>
      <CoreView position="absolute" left={20} bottom={10}>
        <PieInvestWithdrawDepositButton
          mode={mode}
          amount={getAmountFromFreeFunds({ amount, usedPieCash: pieCash ?? 0 })}
          freeFunds={freeFunds}
          sourceUI={`pie-${mode}`}
        />
      </CoreView>
      {children}
    </CoreView>
  );
}

function Minimum({ amount }: { amount: number }) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('monetary-precision');
  return (
    <CoreRow
      alignSelf="center"
      gap={5}
      padding={10}
      onPress={() => openPieMinInvestFlyout({ sourceUI: 'invest' })}
      testID="pie-min-investment"
    >
      <CoreText.DescriptionRegular plain monospacedDigits color="text2">
        {`${translate('AutoInvest.minInvestment')} ${format(amount)}`}
      </CoreText.DescriptionRegular>
      <Icon name="info-small" size={16} color="icon" />
    </CoreRow>
  );
}

function WithdrawSlider({ state, onSliding }: { state: OpenPieInvestWithdraw; onSliding: (isSliding: boolean) => void }) {
  const { pieId, amount, maxAmount = 0, minAmount, withdrawAllThresholdCoef = 1 } = state;
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const changeAmount = useReduxAction(setAmount);
  // Those of the opening: a scale that moves can't be aimed at. By now its end may be more than there is.
  const [steps] = useState(() =>
    getPieWithdrawStepRanges({
      max: maxAmount,
      minInvestment: minAmount,
      pieCash: getPie(pieId)?.result.cash ?? 0,
      withdrawAllThresholdCoef,
    }),
  );
  useEffect(() => () => onSliding(false), [onSliding]);
  return (
    <CoreView paddingHorizontal={20}>
      <CoreSlider
        value={getSliderRawValue(steps, amount)}
        maxValue={steps.length - 1}
        onChange={(index) => {
          dismissKeyboard();
          changeAmount(Math.min(steps[index]!.value, maxAmount));
        }}
        onSlidingStart={() => onSliding(true)}
        onSlidingComplete={() => onSliding(false)}
        aria-label={translate('label.amount')}
        aria-valuetext={format(amount)}
        testID="pie-withdraw-slider"
      />
    </CoreView>
  );
}
