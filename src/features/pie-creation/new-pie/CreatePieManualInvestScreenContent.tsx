/*
 * Lets the customer choose the first deposit for a new pie and previews how it is split into
 * orders. The typed amount is debounced, the settled amount is sent to the endpoint together with
 * the slices, and the orders that come back are listed and handed to the review screen. Amount and
 * orders can be out of step for a moment, so the review opens only when they belong together.
 * Until then the button stays pressable and points out what is wrong.
 */
import { useRef, useState } from 'react';
import { useAccountCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { type ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { AmountInput } from '@/core/ui/inputs/AmountInput';
import { Retry } from '@/core/ui/Retry';
import { EmptyArray } from '@/core/util/empty';
import { useDebouncedValue, useOnce } from '@/core/util/hooks';
import { ceil, floor } from '@/core/util/rounding';
import { Dash } from '@/core/util/symbols';
import { handlePieInvestInsufficientFundsError } from '@/features/pies/handlePieInvestInsufficientFundsError';
import { PieCompositionOverview } from '@/features/pies/PieCompositionOverview';
import { usePieMinInvestmentFromSlices } from '@/features/pies/pieInvestmentLimits';
import { openPieMinInvestFlyout } from '@/features/pies/pieMinInvestmentFlyout';
import { useGetPieInvestOrdersFromSlices } from '@/features/pies/pieOrderEndpoints';
import { PieOrderItem } from '@/features/pies/PieOrderItem';
import { PieSize } from '@/features/pies/pieSizes';
import { getEquityTradingFreeFunds } from '@/features/trading/equityFreeFunds';
import { useEquityTradingFreeFunds } from '@/features/trading/useEquityTradingFreeFunds';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { toRingSlices } from '../allocation/ringSlices';
import { useCreatePieStateManagerSelector } from '../createPieState';
import { createPieManualInvestReviewScreen } from './createPieScreens';
import { useCreatePieSelector } from './createPieStore';

/**
 * An upper limit for the proposed amount only; the customer may type more.
 */
const USUAL_DEPOSIT = 100;

/** What goes into the pie at once, and what each slice gets of it. */
export function CreatePieManualInvestScreenContent() {
  const translate = useTranslate();
  const formatMoney = useAccountCurrencyFormatter('precision-2');
  const formatShare = usePercentFormatter('integer');
  const slices = useCreatePieSelector('slices') ?? EmptyArray;
  const name = useCreatePieSelector('name') ?? '';
  const icon = useCreatePieSelector('icon');
  const free = useEquityTradingFreeFunds();
  const knownMin = usePieMinInvestmentFromSlices(slices).data?.min;
  // An unknown minimum counts as 0, so it blocks nothing. The hint below uses knownMin instead and
  // shows a dash.
  const min = knownMin ?? 0;
  // With 50.37 free and a minimum of 12 this starts at 50. With 8 free and the same minimum it
  // starts at 12, which is then reported as too much. If both are 0, the field starts empty. Only
  // the first render counts, so a minimum or balance that arrives later doesn't change the
  // proposal. A cleared field is undefined and is calculated with as 0.
  const [amount = 0, setAmount] = useState<number | undefined>(
    // Never more than there is, unless the pie needs more.
    useOnce(Math.max(ceil(min, 2), floor(Math.min(getEquityTradingFreeFunds() ?? 0, USUAL_DEPOSIT))) || undefined),
  );
  // Follows the typing after 300 ms, so that not every digit sends a request.
  const settledAmount = useDebouncedValue(amount, 300);
  const isEnough = amount > 0 && amount >= min;
  // While the free funds are unknown this is false, so no warning shows; isReady checks for that
  // case separately.
  const isTooMuch = free !== undefined && amount > free;
  // Below the minimum, null is passed instead of a request. The orders of the previous amount stay
  // available while new ones load, which keeps the list from flickering but means that data may
  // belong to an older amount.
  const { data, error, isLoading, refresh } = useGetPieInvestOrdersFromSlices(
    settledAmount > 0 && settledAmount >= min
      ? { body: { amount: settledAmount, instrumentShares: slices.map(({ ticker, expectedShare }) => ({ ticker, expectedShare })) } }
      : null,
    { keepPreviousPayloadData: true },
  );
  // Emptied as soon as the amount is too small, even if earlier orders are still kept. This also
  // means that an amount of 0 never reaches the division by amount in the list below.
  const buys = isEnough ? (data?.buys ?? EmptyArray) : EmptyArray;
  // Guards against reviewing orders of another amount. After 100 is changed to 120, data still
  // holds the split of 100: for the first 300 ms amount and settledAmount differ, and after that
  // isLoading has to end. Unknown free funds and an empty list of orders block it as well.
  const isReady = isEnough && free !== undefined && !isTooMuch && amount === settledAmount && !isLoading && buys.length > 0;
  const hint = useRef<ShakeableHandle>(null);
  const review = createPieManualInvestReviewScreen.useOpen();
  // The flow that creates the pie can switch depositing off; too high an amount then gets the
  // shaking hint instead.
  const canDeposit = !useCreatePieStateManagerSelector('disableDepositingThroughTheFlow');
  // Only a shortage of money that the customer may fix by depositing goes to the
  // insufficient-funds handler. Everything else, such as an amount below the minimum or orders
  // that are still loading, shakes the hint.
  const explain = () => {
    if (isTooMuch && canDeposit) handlePieInvestInsufficientFundsError({ requiredAmount: amount, sourceUI: 'pie-invest' });
    else hint.current?.shake();
  };

  return (
    <CoreScrollView
      bottomActionsProps={{
        primaryButton: {
          text: translate('create-pie.review'),
          faded: !isReady,
          loading: review.isLoading,
          // The button is faded but not disabled when something is missing, so that a press can
          // still explain it. The review gets copies of the current values as parameters and
          // doesn't follow later changes here.
          onPress: () =>
            isReady
              ? review.open({
                  actionReviewRequestData: {
                    valueOrders: buys.map(({ ticker, change }) => ({ ticker, value: change })),
                    quantityOrders: [],
                  },
                  totalAmount: amount,
                  name,
                  icon,
                  slices,
                })
              : explain(),
          testID: 'review-button',
        },
      }}
    >
      <PieCompositionOverview
        slices={toRingSlices(slices)}
        size={PieSize.Large}
        renderAllSlicesAsBalanced
        alignSelf="center"
        marginTop={10}
        marginBottom={10}
      >
        <AmountInput
          value={amount || undefined}
          onChange={setAmount}
          currency={useAccountCurrencyCode()}
          fontSize={36}
          maximumFractionDigits={2}
          maximumIntegerDigits={9}
          placeholder="0"
          scalingThresholds={[
            [7, 0.8],
            [9, 0.65],
          ]}
          aria-label={translate('label.amount')}
          autoFocus
          testID="initial-deposit"
        />
        <CoreText.DescriptionLight plain monospacedDigits color="text2" lineHeight="compact">
          {translate('create-pie.deposit.free', { amount: free === undefined ? Dash : formatMoney(free) })}
        </CoreText.DescriptionLight>
      </PieCompositionOverview>
      <CoreAnimations.Shakeable ref={hint}>
        <CoreRow
          alignSelf="center"
          gap={5}
          padding={10}
          onPress={() => openPieMinInvestFlyout({ sourceUI: 'create-pie-manual-invest', pieSlices: slices })}
        >
          <CoreText.DescriptionRegular plain monospacedDigits color={isEnough && !isTooMuch ? 'text2' : 'warning'}>
            {isTooMuch
              ? translate('create-pie.deposit.too-much')
              : `${translate('AutoInvest.minInvestment')} ${knownMin === undefined ? Dash : formatMoney(knownMin)}`}
          </CoreText.DescriptionRegular>
          <Icon name="info-small" size={16} color="icon" />
        </CoreRow>
      </CoreAnimations.Shakeable>
      {error && !isLoading ? (
        <CoreView height={200}>
          <Retry onRetry={refresh} isLoading={isLoading} />
        </CoreView>
      ) : (
        buys
          .toSorted((a, b) => b.change - a.change)
          .map(({ ticker, change }) => (
            <PieOrderItem key={ticker} instrumentTicker={ticker} rightText={`${formatMoney(change)} (${formatShare(change / amount)})`} />
          ))
      )}
    </CoreScrollView>
  );
}
