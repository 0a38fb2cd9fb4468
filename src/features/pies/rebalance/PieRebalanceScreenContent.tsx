import { useEffect, useMemo } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { clearCurrentFocusedScreen, getCurrentFocusedScreen, usePieRebalanceSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { PieId, PieSlice } from '@/core/schemas/pies';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { Hint } from '@/core/ui/components/Hint';
import { RowsPlaceholder } from '@/core/ui/components/RowsPlaceholder';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { Retry } from '@/core/ui/Retry';
import { getTradingDirectionalValue } from '@/core/util/tradingDirection';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { confirmPieActionConsents } from '../confirmPieActionConsents';
import { fetchPie } from '../fetchPies';
import { useGetPieRebalanceSnapshot, useRebalancePie } from '../pieOrderEndpoints';
import { PieOrderItem } from '../PieOrderItem';
import type { PieOrderRequest, PieRebalanceOrdersSnapshot } from '../pieSchemas';
import { getPieHoldings, getPieInstitutionalPieId } from '../pieStore';
import { generatePieRebalanceReviewData } from '../review/generatePieActionReviewData';
import { reviewPieActionScreen } from '../review/reviewPieActionScreen';
import { alertPieHasChanged, sendPieAction } from '../sendPieAction';
import { AllocationChange } from './AllocationChange';
import { foreseeShares } from './foreseeShares';
import { useUntradableText } from './useUntradableText';

type Props = ScreenProps<{ pieId: PieId; sourceUI: string }>;

const sections = [
  { direction: 'sell', key: 'sells', title: 'BuySellView.sell' },
  { direction: 'buy', key: 'buys', title: 'BuySellView.buy' },
] as const;

export function PieRebalanceScreenContent({ pieId, sourceUI, navigation }: Props) {
  const translate = useTranslate();
  useLogOfLeaving(pieId, sourceUI);
  const { data: snapshot, error, isLoading, refresh } = useGetPieRebalanceSnapshot(useMemo(() => ({ path: { pieId } }), [pieId]));
  const { madeFor, slices } = useMemo(() => {
    const holdings = getPieHoldings(pieId) ?? [];
    return { madeFor: holdings, slices: new Map(snapshot && foreseeShares(holdings, snapshot).map((slice) => [slice.ticker, slice])) };
  }, [pieId, snapshot]);
  const { open, isLoading: isReviewOpening } = reviewPieActionScreen.useOpen();

  const untradableText = useUntradableText(pieId);
  const isEmpty = !!snapshot && snapshot.sells.length + snapshot.buys.length === 0;

  const review = () => {
    // The words above the button say why.
    if (!snapshot || isEmpty) return;
    void open({
      pieId,
      actionReviewRequestData: generatePieRebalanceReviewData(pieId, snapshot),
      totalAmount: 0,
      actionType: 'rebalance',
      onSubmit: async (isHere) => {
        const close = () => {
          reviewPieActionScreen.closeAllModals();
          navigation?.close();
        };
        const isAsBefore = ({ ticker, ownedQuantity, expectedShare }: PieSlice) => {
          const before = madeFor.find((slice) => slice.ticker === ticker);
          // Targets come in whole ten-thousandths.
          return before?.ownedQuantity === ownedQuantity && Math.abs(before.expectedShare - expectedShare) < 0.00005;
        };
        let isOutdated = false;
        const result = await execute(pieId, snapshot, isHere, async () => {
          await fetchPie(pieId, true);
          isOutdated = !getPieHoldings(pieId)?.every(isAsBefore);
          return !isOutdated;
        });
        if (isOutdated && isHere()) {
          close();
          return alertPieHasChanged();
        }
        if (result?.ok) {
          AmplitudeLogger.logEvent('pie-rebalance-success', { sourceUI });
          clearCurrentFocusedScreen('pieRebalance');
          return close();
        }
        result?.error.handle();
        // Orders of which nobody knows whether they are done are never offered again.
        if (result && isOutcomeUnknown(result.error)) close();
      },
    });
  };

  if (error && !snapshot) return <Retry isLoading={isLoading} onRetry={refresh} />;
  const shown = sections.filter(({ key }) => snapshot && snapshot[key].length > 0);
  // After the scroll view's own reload button and the hint.
  const stickyHeaderIndices = shown.map((_, index) => 2 + 2 * index);
  return (
    <CoreScrollView
      stickyHeaderIndices={stickyHeaderIndices}
      bottomActionsProps={{
        description: isEmpty ? translate('pies.rebalance.nothing') : untradableText,
        primaryButton: {
          text: translate('UIControls.next'),
          onPress: review,
          faded: !snapshot || isEmpty,
          loading: isReviewOpening,
          testID: 'pie-rebalance-next',
        },
      }}
    >
      <CoreView>
        <Hint category="pie" id="rebalance" marginTop={10} marginHorizontal={20} />
        {!snapshot && <RowsPlaceholder />}
      </CoreView>
      {shown.flatMap(({ direction, key, title }) => [
        <CoreView key={`${key}-title`} backgroundColor="mainBackground">
          <GroupHeader title={translate(title)} />
        </CoreView>,
        <CoreView key={key}>
          {snapshot![key].map((order) => (
            <Order key={order.ticker} order={order} direction={direction} slice={slices.get(order.ticker)} />
          ))}
        </CoreView>,
      ])}
    </CoreScrollView>
  );
}

/** Executes the orders that the customer has seen, and no others. */
const execute = (
  pieId: PieId,
  { id: snapshotId, buys, sells }: PieRebalanceOrdersSnapshot,
  isHere: () => boolean,
  checkIsAsReviewed: () => Promise<boolean>,
) =>
  sendPieAction(
    { pieId, type: 'REBALANCE' },
    isHere,
    () => useRebalancePie.execute({ path: { pieId, snapshotId } }),
    async (isWanted) =>
      (await confirmPieActionConsents({ tickers: [...buys, ...sells].map(({ ticker }) => ticker), actionType: 'rebalance', isWanted })) &&
      checkIsAsReviewed(),
  );

type OrderProps = {
  order: PieOrderRequest;
  direction: TradingDirection;
  slice: { currentShare: number; expectedShare: number } | undefined;
};

function Order({ order: { ticker, change }, direction, slice }: OrderProps) {
  const format = useAccountCurrencyFormatter('precision-2', 'always');
  const Change = useMemo(
    () => slice && (() => <AllocationChange from={slice.currentShare} to={slice.expectedShare} lineHeight={20} fontSize={12} />),
    [slice],
  );
  return (
    <PieOrderItem
      instrumentTicker={ticker}
      instrumentNameLineHeight={25}
      instrumentNameWeight={400}
      rightText={format(getTradingDirectionalValue(change, direction))}
      BottomLeftContent={Change}
      onPress={() =>
        void instrumentScreen.open({ ticker, mode: 'view-in-pie', sourceUI: 'pie-rebalance', shouldShowEnjoyingTheApp: false })
      }
    />
  );
}

/** Who goes without rebalancing has left the flow at the step that was in front last. */
function useLogOfLeaving(pieId: PieId, sourceUI: string): void {
  usePieRebalanceSetFocusedScreen();
  useEffect(() => {
    const institutionalPieId = getPieInstitutionalPieId(pieId);
    return () => {
      const closedAtStep = getCurrentFocusedScreen('pieRebalance');
      if (closedAtStep) AmplitudeLogger.logEvent('pie-rebalance-closed', { pieId, institutionalPieId, closedAtStep, sourceUI });
      clearCurrentFocusedScreen('pieRebalance');
    };
    // oxlint-disable-next-line react/exhaustive-deps -- as it was when the screen opened
  }, []);
}
