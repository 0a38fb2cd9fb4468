import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useOutcomeLabel } from '@/core/layout/useOutcomeLabel';
import type { ReviewOrderSummaryItem } from '@/core/ui/components/ReviewOrder';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { Icon } from '@/core/ui/Icon';
import { ReviewPage } from '@/core/ui/pages/ReviewPage';
import { delay } from '@/core/util/time';
import { InstrumentAvatarWithMarketStatus } from '@/features/instruments/InstrumentAvatar';
import { EquityTradeOrderExecutionNotice } from '../equity/executionNotice';
import { selectCanSendOrder, useOrderPhase, useReviewedOrder } from '../place-order/orderMachine';
import { orders } from '../place-order/sentOrder';
import { RunsAtOnce, useReviewedOrderWithPrices } from '../price-and-expiration/RunsAtOnce';
import { closeTradeAndReviewScreens } from './closeTradeAndReviewScreens';
import { useOrderOutcome } from './useOrderOutcome';

type Props = {
  instrumentTicker: string;
  instrumentFullName: string;
  /** Leaves the review; the ticket stays. */
  onClosePress: () => void;
  items: readonly ReviewOrderSummaryItem[];
  /** Stands alone beneath the others. */
  total?: { label: string; value: string };
  disclaimerText: string;
  isButtonLoading: boolean;
  submitButtonText: string;
  onSubmit: () => void;
};

/** When it will run: its market may have closed since it was entered. */
function ExecutionNotices() {
  const order = useReviewedOrderWithPrices();
  if (!order) return null;
  return (
    <>
      <RunsAtOnce {...order} marginVertical={10} />
      <EquityTradeOrderExecutionNotice hasTopSeparator={false} orderType={order.type} />
    </>
  );
}

/** The receipt of an order in every ticket: what it will be, and once it was sent what has become of it. */
export function TradingReviewOrder({ instrumentTicker, instrumentFullName, onClosePress, disclaimerText, ...props }: Props) {
  const { items, total, isButtonLoading, submitButtonText, onSubmit } = props;
  const translate = useTranslate();
  const outcome = useOrderOutcome();
  useOutcomeLabel(outcome?.title);
  const isTextLarge = useIsTextLarge();
  const isSending = useOrderPhase() === 'sending';
  const canLeave = useReduxState(selectCanSendOrder);
  // Another tab has placed one like it: the press that hears of that ends first.
  orders.useClearing(() => void delay(0).then(closeTradeAndReviewScreens), `${instrumentTicker}/${useReviewedOrder()?.direction}`);
  return (
    <ReviewPage
      head={
        <CoreView alignItems="center" paddingTop={30} paddingHorizontal={20} paddingBottom={10} gap={10}>
          {canLeave && (
            <CoreView
              position="absolute"
              left={10}
              top={10}
              padding={10}
              zIndex={1}
              aria-label={translate('Accessibility.close')}
              testID="review-order-close"
              onPress={onClosePress}
            >
              <Icon name="ic_close" size={32} color="icon" />
            </CoreView>
          )}
          <InstrumentAvatarWithMarketStatus ticker={instrumentTicker} size={60} />
          <CoreText.Subheading
            role="heading"
            textAlign="center"
            lineHeight={isTextLarge ? 'compact' : 'regular'}
            testID={`review-order-header-${instrumentTicker}`}
          >
            {instrumentFullName}
          </CoreText.Subheading>
        </CoreView>
      }
      items={items}
      total={total}
      warning={<ExecutionNotices />}
      description={disclaimerText}
      outcome={outcome}
      button={
        outcome
          ? { text: translate('UIControls.OK'), onPress: closeTradeAndReviewScreens, testID: 'order-placed-ok-button' }
          : { text: submitButtonText, onPress: onSubmit, loading: isButtonLoading || isSending, testID: 'send-order-button' }
      }
    />
  );
}
