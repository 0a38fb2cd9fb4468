import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import { FlyoutScrollView } from '@/core/layout/flyouts/FlyoutScrollView';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import type { PieId } from '@/core/schemas/pies';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { ItemCloseButton } from '@/core/ui/components/ItemCloseButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { useOnce } from '@/core/util/hooks';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { InstrumentAvatarWithMarketStatus } from '@/features/instruments/InstrumentAvatar';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useCancelPieActionOrder } from '../pieActionEndpoints';
import { getPieActionOrderStatusColor } from '../pieActions';
import { getPieActionId, useIsPieActionInProgress, usePieActionId } from '../pieStore';
import { pieActionOrderStatusLegendFlyout } from './pieActionFlyouts';
import { updatePieActionOrders, usePieActionBuySellOrdersIds, usePieActionOrder, useSubscribeForPiesActionOrders } from './pieActionOrders';
import { PieOngoingActionProgressBarHeight } from './PieOngoingAction';
import { useCancelPieAction } from './useCancelPieAction';

export const PieActionOrderItemHeight = 64;
const TAB_BAR_HEIGHT = 50;
const RESERVE = 20;

/** What opened it stays in view above it. */
export function usePieActionOrderFlyoutMaxHeight(): number | undefined {
  const { height } = useContainerDimensions();
  return useFlyoutPresentationStyle() === 'modal' ? undefined : height - RESERVE - PieOngoingActionProgressBarHeight - TAB_BAR_HEIGHT;
}

export function PieActionOrdersFlyoutContent({ pieId }: FlyoutContentProps<{ pieId: PieId }>) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  // A pie forgets an action that was cancelled. What became of its orders stays in view.
  const actionId = useOnce(getPieActionId(pieId));
  useSubscribeForPiesActionOrders(pieId, actionId);
  const { sellOrdersIds, buyOrdersIds } = usePieActionBuySellOrdersIds(pieId, actionId);
  const maxHeight = usePieActionOrderFlyoutMaxHeight();
  const isRunning = useIsPieActionInProgress(pieId);
  const { execute: cancel, isLoading } = useCancelPieAction(pieId);
  const sections = [
    { title: 'BuySellView.sell', ids: sellOrdersIds },
    { title: 'BuySellView.buy', ids: buyOrdersIds },
  ].filter(({ ids }) => ids.length > 0);
  return (
    <>
      <FlyoutScrollView
        style={{ maxHeight }}
        contentContainerStyle={{ paddingBottom: getFooterBottomOffset(insets) }}
        stickyHeaderIndices={sections.map((_, index) => 2 * index)}
      >
        {sections.flatMap(({ title, ids }) => [
          <CoreView key={title} backgroundColor="mainBackground">
            <GroupHeader title={translate(title) ?? ''} />
          </CoreView>,
          <CoreView key={`${title}-orders`}>
            {actionId !== undefined && ids.map((id) => <Order key={id} pieId={pieId} actionId={actionId} orderId={id} />)}
          </CoreView>,
        ])}
        {sections.length === 0 && (
          <CoreView height={2 * PieActionOrderItemHeight}>
            <EmptyState textKey="pie.action.no-orders" />
          </CoreView>
        )}
      </FlyoutScrollView>
      {isRunning && (
        <FlyoutActions
          secondaryButton={{ text: translate('pie.action.cancel'), onPress: cancel, loading: isLoading, testID: 'pie-action-cancel' }}
        />
      )}
    </>
  );
}

function Order({ pieId, actionId, orderId }: { pieId: PieId; actionId: number; orderId: number }) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2', 'always');
  const isCurrent = usePieActionId(pieId) === actionId;
  const order = usePieActionOrder(pieId, actionId, orderId);
  const fullName = useInstrument(order?.ticker)?.fullName ?? order?.ticker;
  const { execute, isLoading } = useCancelPieActionOrder();
  const openLegend = pieActionOrderStatusLegendFlyout.useOpen(() => ({ pieId, orderId, status: order?.status ?? 'WAITING' }));
  if (!order) return null;
  const { ticker, status, value, allShares, isCancellable, isCancelling } = order;
  const cancel = async () => {
    const result = await execute({ path: { pieId, actionId, orderId } });
    if (result.ok) return;
    // It was quicker: the row then says what became of it.
    if (result.error.type === 'OrderAlreadyFinished') updatePieActionOrders(pieId, [result.error.info.context.order]);
    result.error.handle();
  };
  return (
    <PressableCard
      flexDirection="row"
      alignItems="center"
      gap={10}
      minHeight={PieActionOrderItemHeight}
      paddingHorizontal={20}
      // Above the orders: in the pie's own stack it would lie beneath.
      onPress={() =>
        void instrumentScreen.open(
          { ticker, mode: 'trading', sourceUI: 'pie-action-order', shouldShowEnjoyingTheApp: false },
          { strategy: 'modal' },
        )
      }
      testID={`pie-action-order-${ticker}`}
    >
      <InstrumentAvatarWithMarketStatus ticker={ticker} size={40} />
      <CoreView flex={1}>
        <PressableCardTitle>
          <CoreText.DescriptionLight plain numberOfLines={1} lineHeight="compact">
            {fullName}
          </CoreText.DescriptionLight>
        </PressableCardTitle>
        <CoreView alignSelf="flex-start" onPress={openLegend} hitSlop={8}>
          <CoreText.Caption color={getPieActionOrderStatusColor(status)}>
            {translate(isCancelling ? 'UIControls.cancelling.inProgress' : `pie.order-status.${status}`)}
          </CoreText.Caption>
        </CoreView>
      </CoreView>
      <CoreText.DescriptionStrong plain monospacedDigits numberOfLines={1}>
        {`${allShares ? '~' : ''}${format(value)}`}
      </CoreText.DescriptionStrong>
      {isCancellable && isCurrent && (
        <ItemCloseButton
          aria-label={`${translate('home.table.cancel-order')}: ${fullName}`}
          onPress={cancel}
          loading={isLoading || isCancelling}
          testID={`pie-action-order-cancel-${ticker}`}
        />
      )}
    </PressableCard>
  );
}
