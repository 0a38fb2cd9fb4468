import { positionsOpenCloseWsClient, pendingOrdersCreatedWsClient } from '@/core/socket/tradeEvents';
import { floor, round } from '@/core/util/rounding';
import { Time, delay } from '@/core/util/time';
import { getInstrumentCurrency, getInvestSummary } from './accountSummaries';
import { convert } from './currencies';
import type { Account } from './customers';
import type { PendingOrder } from './pendingOrders';
import { Refusal, type Service } from './service';

type Wanted = Pick<Service, 'ledger' | 'market' | 'pendingOrders' | 'socket' | 'now'>;

/**
 * What becomes of an order:
 * - "filled": at once, before its answer arrives;
 * - "in-part": a half at once, the rest a little later;
 * - "late": accepted, and filled a little later;
 * - "refused": after it was sent;
 * - "silent": filled, but no answer ever comes.
 */
export type OrderOutcome = 'filled' | 'in-part' | 'late' | 'refused' | 'silent';

/** Any other instrument fills at once. The README lists them. */
const outcomes: Record<string, OrderOutcome> = { CDNC_EQ: 'in-part', DUNE_EQ: 'late', ESKR_EQ: 'refused', FLNT_EQ: 'silent' };

/** What is charged where the instrument's currency isn't the account's. */
export const FX_FEE_RATE = 0.0015;

let lastOrderId = 0;

export type NewOrder = Omit<PendingOrder, 'id' | 'accountId' | 'createdAt'> & ({ quantity: number } | { value: number });

/** Takes an order as its ticker says, and gives what is still pending of it. */
export async function placeOrder(service: Wanted, account: Account, order: NewOrder): Promise<PendingOrder> {
  const pending = { ...order, id: `${account.id}-N${++lastOrderId}`, accountId: account.id, createdAt: service.now() } as PendingOrder;
  const outcome = outcomes[order.ticker] ?? 'filled';
  if (outcome === 'refused') throw new Refusal(409, { code: 'OrderRejected' });
  const needed = getCost(service, account, pending);
  const free = getInvestSummary(service, account).cash.investPot ?? 0;
  if (needed > free) {
    throw new Refusal(400, { code: 'InsufficientFreeForStocksBuy', context: { depositAmount: round(needed - free, 2) } });
  }
  service.pendingOrders.push(pending);
  service.socket.emitToCustomer(account.customerId, pendingOrdersCreatedWsClient, 'po', { ticker: pending.ticker });
  if (order.type !== 'MARKET') return pending;
  if (outcome === 'in-part') fillOrder(service, account, pending, 0.5);
  if (outcome === 'in-part' || outcome === 'late') setTimeout(() => fillOrder(service, account, pending), 3 * Time.SECOND);
  else fillOrder(service, account, pending);
  if (outcome === 'silent') await delay(Time.DAY);
  return pending;
}

function getCost(
  { market }: Wanted,
  { currencyCode }: Account,
  { ticker, quantity = 0, value, limitPrice, stopPrice }: PendingOrder,
): number {
  const price = limitPrice ?? stopPrice ?? market.getPrice(ticker)?.ask ?? 0;
  return value ?? round(convert(quantity * price, getInstrumentCurrency(ticker), currencyCode), 2);
}

/** Books an order, or that share of it: the one place where trades reach the ledger. Who follows the account is told by it. */
export function fillOrder(service: Wanted, account: Account, order: PendingOrder, share = 1): void {
  const { ledger, market, pendingOrders, socket } = service;
  const index = pendingOrders.indexOf(order);
  const quote = market.getPrice(order.ticker);
  // Cancelled meanwhile.
  if (index < 0 || !quote) return;
  const currency = getInstrumentCurrency(order.ticker);
  const isSell = (order.quantity ?? order.value ?? 0) < 0;
  const price = isSell ? quote.bid : quote.ask;
  const feeRate = currency === account.currencyCode ? 0 : FX_FEE_RATE;
  const whole =
    order.quantity ?? floor(convert(order.value / (1 + (isSell ? -feeRate : feeRate)), account.currencyCode, currency) / price, 8);
  const quantity = round(share < 1 ? whole * share : whole - (order.filledQuantity ?? 0), 8);
  const amount = convert(quantity * price, currency, account.currencyCode);
  const held = ledger.holdings(account.id).some(({ ticker }) => ticker === order.ticker);

  if (share < 1) order.filledQuantity = quantity;
  else pendingOrders.splice(index, 1);
  ledger.write({
    accountId: account.id,
    at: service.now(),
    kind: isSell ? 'sell' : 'buy',
    currency: account.currencyCode,
    cents: -round((amount + Math.abs(amount) * feeRate) * 100),
    ticker: order.ticker,
    quantity,
    price,
  });
  const holds = ledger.holdings(account.id).some(({ ticker }) => ticker === order.ticker);
  const { customerId } = account;
  if (!held && holds) socket.emitToCustomer(customerId, positionsOpenCloseWsClient, 'opened-position', { ticker: order.ticker });
  if (held && !holds) socket.emitToCustomer(customerId, positionsOpenCloseWsClient, 'closed-position', { data: { ticker: order.ticker } });
}

/** Fills what waits for a price that has come. */
export function followPrices(service: Wanted & Pick<Service, 'customers'>): void {
  const isReached = ({ quantity = 0, value = 0, type, limitPrice, stopPrice }: PendingOrder, bid: number, ask: number) => {
    const isSell = quantity + value < 0;
    if (type === 'LIMIT') return isSell ? bid >= (limitPrice ?? Infinity) : ask <= (limitPrice ?? 0);
    return type === 'STOP' && (isSell ? bid <= (stopPrice ?? 0) : ask >= (stopPrice ?? Infinity));
  };
  service.market.onPrice(({ ticker, bid, ask }) => {
    for (const order of service.pendingOrders.filter((pending) => pending.ticker === ticker && isReached(pending, bid, ask))) {
      const account = service.customers.flatMap(({ accounts }) => accounts).find(({ id }) => id === order.accountId);
      if (account && account.tradingType !== 'CFD') fillOrder(service, account, order);
    }
  });
}
