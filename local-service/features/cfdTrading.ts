import { positionsOpenCloseWsClient } from '@/core/socket/tradeEvents';
import { round } from '@/core/util/rounding';
import {
  useCancelAllCfdPendingOrders,
  useCancelCfdPendingOrder,
  useCancelCfdPendingOrders,
  useCloseAllCfdOpenPositions,
  useCloseCfdPosition,
} from '@/features/cfd-trading/cfdOrderEndpoints';
import { getCfdSummary } from '../accountSummaries';
import type { Account } from '../customers';
import { getListing } from '../listings';
import { Refusal, type Service } from '../service';

/** Closing CFD positions, and cancelling what waits. */
export function answerCfdTrading(service: Service): void {
  const { ledger, market, now, socket } = service;

  /** Books the position's result; says at what price it went, or nothing when its market is closed. */
  function close(account: Account, positionId: string): { quantity: number; executedPrice: number } | undefined {
    const position = getCfdSummary(service, account).open.items.find((open) => open.positionId === positionId);
    const exchangeId = getListing(position?.code ?? '')?.exchangeId;
    if (!position || exchangeId === undefined || market.schedules.getPhase(exchangeId, now()).type === 'CLOSED') return undefined;
    const { code: ticker, quantity, ppl } = position;
    const quote = market.getPrice(ticker);
    const price = (quantity > 0 ? quote?.bid : quote?.ask) ?? 0;
    ledger.write({
      accountId: account.id,
      currency: account.currencyCode,
      at: now(),
      kind: quantity > 0 ? 'sell' : 'buy',
      cents: round(ppl * 100),
      ticker,
      quantity: -quantity,
      price,
      positionId,
    });
    if (!ledger.holdings(account.id).some((holding) => holding.ticker === ticker)) {
      socket.emitToCustomer(account.customerId, positionsOpenCloseWsClient, 'closed-position', { data: { ticker } });
    }
    return { quantity, executedPrice: price };
  }

  service.answer(useCloseCfdPosition, ({ account, path }) => {
    const closed = close(account, path.id);
    if (!closed) throw new Refusal(400, { code: 'MarketClosed' });
    return { account: getCfdSummary(service, account), ...closed };
  });
  service.answer(useCloseAllCfdOpenPositions, ({ account, body }) => {
    const failedClosures = body.positionIds.filter((id) => !close(account, id));
    return { account: getCfdSummary(service, account), failedClosures };
  });

  const cancel = (account: Account, isMeant: (id: string) => boolean) => {
    service.pendingOrders = service.pendingOrders.filter(({ accountId, id }) => accountId !== account.id || !isMeant(id));
    return { account: getCfdSummary(service, account) };
  };
  service.answer(useCancelCfdPendingOrder, ({ account, path }) => cancel(account, (id) => id === path.id));
  service.answer(useCancelAllCfdPendingOrders, ({ account }) => cancel(account, () => true));
  service.answer(useCancelCfdPendingOrders, ({ account, body }) => ({
    ...cancel(account, (id) => body.orderIds.includes(id)),
    failedToCancelOrderIds: [],
  }));
}
