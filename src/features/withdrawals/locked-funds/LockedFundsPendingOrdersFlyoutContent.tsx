/*
 * Lists the pending buy orders that hold back cash in one currency, grouped by ticker under a
 * header each. The orders and the reserved sum come from the account's store, the amount in the
 * text from the withdrawal total. When the reserved sum changes that total is invalidated, and
 * when nothing is held any more the flyout closes.
 */
import { Fragment } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutScrollView } from '@/core/layout/flyouts/FlyoutScrollView';
import { useJoinPositionsRoom } from '@/core/socket/portfolioRooms';
import { CoreText } from '@/core/ui/CoreText';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { uniq } from '@/core/util/collections';
import { useValueDidUpdate } from '@/core/util/hooks';
import { PendingOrderItem } from '@/features/trading/PendingOrderItem';
import {
  EquityPortfolioPendingOrdersHeaderPrice,
  PortfolioTradingOrderGroupHeader,
} from '@/features/trading/PortfolioTradingOrderGroupHeader';
import { useEquityFundsReservedForOrders } from '@/store/account/cash';
import { usePendingOrders } from '@/store/account/pendingOrders';
import { useGetWithdrawalTotalCash } from '../withdrawalEndpoints';
import { withdrawalFundsBreakdownFlyout, withdrawalLockedFundsPendingOrdersFlyout } from './lockedFundsFlyouts';

const sourceUI = 'withdrawal-locked-funds-pending-orders';

/** Also orders of what can't be traded any more: whoever cancels them has their cash back. */
export function LockedFundsPendingOrdersFlyoutContent({ currency }: { currency: string }) {
  const t = useTranslate();
  const { data: total } = useGetWithdrawalTotalCash({ query: { currency } });
  const format = useCurrencyFormatter('precision-2', currency);
  // An order without a currency code, or with an empty one, counts as being in this flyout's
  // currency. With EUR open, an order in USD drops out and one without a code stays.
  const orders = usePendingOrders({ sorted: true, direction: 'buy' }).filter(
    (order) => (('currencyCode' in order && order.currencyCode) || currency) === currency,
  );
  // Orders of A, B and A make two groups, the first with two orders.
  const tickers = uniq(orders.map(({ code }) => code));
  useJoinPositionsRoom(tickers);

  const held = useEquityFundsReservedForOrders();
  // A cancelled or filled order changes what is held, and the amount in the text would otherwise
  // be out of date. Only this currency's total is invalidated.
  useValueDidUpdate(held, () => useGetWithdrawalTotalCash.invalidate({ query: { currency } }));
  // Either sign is enough: nothing reserved at all, or no order left in this currency. The
  // breakdown is closed as well, since it is the flyout that leads here. A change back to false
  // closes nothing.
  useValueDidUpdate(held === 0 || orders.length === 0, (isFree) => {
    if (!isFree) return;
    withdrawalFundsBreakdownFlyout.closeAll();
    withdrawalLockedFundsPendingOrdersFlyout.closeAll();
  });

  return (
    <FlyoutScrollView contentContainerStyle={{ paddingBottom: getFooterBottomOffset(useContainerSafeAreaInsets()) }}>
      <CoreText.ContentLight textAlign="center" marginHorizontal={DefaultScrollViewPadding} marginVertical={10}>
        {t('withdrawal.locked-funds.pending-orders', { amount: format(total?.blockedForOrders ?? 0) })}
      </CoreText.ContentLight>
      {tickers.map((ticker) => {
        // Never empty, as the tickers are taken from these same orders. A single order is both
        // first and last, and the last one carries the space below the group.
        const own = orders.filter(({ code }) => code === ticker);
        return (
          <Fragment key={ticker}>
            <PortfolioTradingOrderGroupHeader
              ticker={ticker}
              Price={EquityPortfolioPendingOrdersHeaderPrice}
              openInstrumentSourceUI={sourceUI}
            />
            {own.map(({ orderId }, index) => (
              <PendingOrderItem
                key={orderId}
                orderId={orderId}
                hasBorder
                isFirstItem={index === 0}
                isLastItem={index === own.length - 1}
                marginBottom={index === own.length - 1 ? 20 : 0}
                marginHorizontal={20}
                sourceUI={sourceUI}
              />
            ))}
          </Fragment>
        );
      })}
    </FlyoutScrollView>
  );
}
