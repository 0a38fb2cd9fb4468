/*
 * Tells the customer, while the market is closed, when the order can run, and works out whether
 * that notice needs a line above it. A tab puts the scroll handlers on its scroll view; they
 * compare position, container and content heights and report only changes of the answer into React
 * state. That state and the trading session together give the separator flag, which suits the
 * notice's hasTopSeparator. With the market open the notice draws nothing and the padding takes
 * its place.
 */
import { useRef, useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTimeLeftDateFormatter } from '@/core/l10n/timeLeft';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useUpdateOnInterval } from '@/core/layout/useExecuteOnInterval';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useOnce } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import { getEquityTradeOrderDirection } from '../equityTradeSelectors';
import type { EquityOrderType } from './equityTicket';
import { useTradingSessionInfo } from './equityTicketHooks';

const SCROLL_EVENT_INTERVAL = 128;

/** Handlers for a scroll view; tells whether its end is in view, and again when that changes. */
export function useEquityTradeOrderExecutionNoticeOnScrollToBottom(
  onChange: (isAtBottom: boolean) => void,
  { offset }: { offset: number },
) {
  // Held in a ref, so a scroll event alone causes no render. The undefined in told differs from
  // both true and false, so the first update is reported whatever its answer.
  const state = useRef({
    containerHeight: undefined as number | undefined,
    contentHeight: 0,
    y: 0,
    told: undefined as boolean | undefined,
  });
  const update = (changes: Partial<typeof state.current>) => {
    Object.assign(state.current, changes);
    const { containerHeight, contentHeight, y, told } = state.current;
    // Until the container is measured the end counts as in view. With offset 1, content 600 and
    // container 400, y 199 is at the bottom (599 >= 599) and y 198 is not.
    const isAtBottom = containerHeight === undefined || y + containerHeight >= contentHeight - offset;
    if (isAtBottom === told) return;
    state.current.told = isAtBottom;
    onChange(isAtBottom);
  };
  return {
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => update({ containerHeight: nativeEvent.layout.height }),
    onContentSizeChange: (_width: number, contentHeight: number) => update({ contentHeight }),
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => update({ y: nativeEvent.contentOffset.y }),
    scrollEventThrottle: SCROLL_EVENT_INTERVAL,
  };
}

/** Room under the content of a tab, which the notice takes while the market is closed. */
function OrderExecutionPaddingComponent() {
  const { isMarketClosed } = useTradingSessionInfo();
  return <CoreAnimations.Height height={isMarketClosed ? 0 : 20} />;
}

/** For each tab: what goes on its scroll view, and what its footer has to know. */
export function useEquityTradeOrderExecutionNotice() {
  const [isAtBottom, setIsAtBottom] = useState(true);
  // The inner hook still runs on each render, which keeps the hook order. Handlers from any render
  // share the same ref and setter, so the first set stays valid.
  const scrollerProps = useOnce(useEquityTradeOrderExecutionNoticeOnScrollToBottom(setIsAtBottom, { offset: 1 }));
  const { isMarketClosed } = useTradingSessionInfo();
  return { OrderExecutionPaddingComponent, scrollerProps, orderExecutionNoticeHasTopSeparator: !isAtBottom && isMarketClosed };
}

/** When an order will run that its market can't take now. */
export function EquityTradeOrderExecutionNotice({ hasTopSeparator, orderType }: { hasTopSeparator: boolean; orderType: EquityOrderType }) {
  const translate = useTranslate();
  const { isMarketClosed, nextTradingSessionStart } = useTradingSessionInfo();
  const direction = useReduxState(getEquityTradeOrderDirection) ?? 'buy';
  const formatTimeLeft = useTimeLeftDateFormatter();
  // The remaining time is worked out during render, so it needs a new render each minute. This
  // hook has to stay above the early return.
  useUpdateOnInterval(isMarketClosed ? Time.MINUTE : null);
  if (!isMarketClosed) return null;
  const timeRemaining = nextTradingSessionStart && formatTimeLeft(nextTradingSessionStart);
  // A market sell gives 'trade.market-closed.sell', while a LIMIT order gives the 'waits' text in
  // either direction.
  const key = orderType === 'MARKET' ? (`trade.market-closed.${direction}` as const) : 'trade.market-closed.waits';
  return (
    <>
      {hasTopSeparator && <HorizontalSeparator />}
      <CoreRow justifyContent="center" gap={8} paddingVertical={12} testID="order-execution-notice">
        <Icon name="moon-filled" size={16} color="altIcon" />
        <CoreText.DescriptionRegular color="text2" lineHeight="compact" monospacedDigits>
          {timeRemaining ? translate(key, { timeRemaining }) : translate('trade.market-closed')}
        </CoreText.DescriptionRegular>
      </CoreRow>
    </>
  );
}
