/*
 * Turns a height on the chart into a price and fills a menu with what applies there. Alerts,
 * attached orders and positions near that height come first; only when none was found do
 * `addOthers` and `addOrders` fill the menu with general entries. Each entry made by `add` carries
 * its finished message, which goes to `tell` when pressed, so its price is that of the moment the
 * menu opened.
 */
import type {
  AdvancedChartCalls,
  AdvancedChartInstrumentInfo,
  AdvancedChartPriceAlerts,
  ChartInstrument,
  ChartPageEvent,
} from '../chartProtocol';
import { create } from './elements';
import type { Menus } from './menus';

type Means = {
  menus: Menus;
  text: (name: string) => string;
  tell: (event: ChartPageEvent) => void;
  formatPrice: (price: number) => string;
  /** Of the plot's points from its top. */
  getPrice: (y: number) => number;
  latestPrice: number;
  precision: number;
  instrument: ChartInstrument;
  info: AdvancedChartInstrumentInfo | null;
  /** Both are this instrument's. */
  positions: AdvancedChartCalls['setPositions'];
  alerts: AdvancedChartPriceAlerts[string];
  canTrade: boolean;
  /** Entries for what else lies there. */
  addOthers: (menu: HTMLElement) => void;
};

type Add = (name: string, message: ChartPageEvent, position?: string) => void;

/** What can be done at a height of the chart. Each entry only asks the app: there the customer sees what they order. */
export function openTradeMenu(y: number, means: Means): void {
  const { menus, text, tell, formatPrice, getPrice, precision, info, positions, alerts, canTrade } = means;
  const { ticker } = means.instrument;
  const value = getPrice(y);
  // Orders and new alerts carry the price rounded to `precision`, while nearness is measured on
  // the exact `value`. With a precision of 2, 12.3456 becomes 12.35, and 0.004 becomes 0, for
  // which no menu opens.
  const price = Number(value.toFixed(precision));
  if (price <= 0) return;
  const menu = menus.open(y);
  const add: Add = (name, message, position = '') =>
    create('button', menu, {
      textContent: text(name)
        .replace('{price}', formatPrice(price))
        .replace('{name}', info?.name ?? ticker)
        .replace('{position}', position),
      onclick() {
        menus.close();
        tell(message);
      },
    });
  // The price span of ten points, so the reach follows the zoom. If ten points span 0.50 and
  // `value` is 100, a level at 100.40 is near and one at 100.50 is not.
  const near = Math.abs(value - getPrice(y + 10));
  const isNear = (level: number | undefined) => level !== undefined && Math.abs(level - value) < near;
  const addTitle = (name: string, level: number) =>
    create('div', menu, { className: 'title', textContent: `${name} ${formatPrice(level)}` });
  for (const { id, targetPrice } of alerts) {
    if (!isNear(targetPrice)) continue;
    addTitle(text('priceAlert'), targetPrice);
    add('editPriceAlert', { type: 'editPriceAlert', data: { id } });
    add('removePriceAlert', { type: 'cancelPriceAlert', data: { id } });
  }
  // Who can't trade still gets the alerts, but nothing of the positions.
  for (const { id: positionId, name, avgPrice, takeProfit, stopLoss, hasSellableQuantity } of canTrade ? positions : []) {
    const addEdit = () => add('edit', { type: 'showTradeDialog', data: { ticker, positionId } });
    const addOrder = (type: 'take-profit' | 'stop-loss', label: string, level: number | undefined) => {
      // Drops a level of 0 as well as a missing one.
      if (!level || !isNear(level)) return;
      addTitle(text(label), level);
      addEdit();
      add('cancelOrder', { type: 'cancelOrder', data: { positionId, type } });
    };
    addOrder('take-profit', 'takeProfit', takeProfit);
    addOrder('stop-loss', 'stopLoss', stopLoss);
    // Comes after the two orders, so those stay on offer even where the average price is far away
    // or nothing can be sold.
    if (!isNear(avgPrice) || !hasSellableQuantity) continue;
    addTitle(name, avgPrice);
    const isCfd = info?.tradingType === 'CFD';
    if (isCfd) addEdit();
    add(isCfd ? 'closePosition' : 'sell', { type: 'closePosition', data: { positionId, needsConfirmation: true } });
  }
  if (menu.childElementCount === 0) {
    means.addOthers(menu);
    addOrders(price, add, means);
  }
}

/**
 * The side of the latest price decides the kind of order. With a latest price of 100, 105 makes a
 * buy a stop and a sell a limit, 95 the reverse; exactly 100 counts as not above.
 */
function addOrders(price: number, add: Add, { latestPrice, instrument, info, positions, canTrade }: Means): void {
  const { ticker, direction } = instrument;
  const at = { ticker, initialPrice: price };
  const isAbove = price > latestPrice;
  // Only CFDs can be sold by who has none.
  const canSell = positions.some(({ hasSellableQuantity }) => hasSellableQuantity);
  if (info?.tradable && canTrade) {
    if (info.tradingType === 'CFD') {
      // An order the other way would leave it open.
      for (const { id: positionId, name, side } of positions) {
        const data = { ticker, positionId };
        // `side > 0` is evaluated first. Above the latest price a positive side takes profit and
        // any other stops a loss, below it the reverse: at 105 against 100, a side of -1 gets
        // `stopLossAt`.
        if (isAbove === side > 0) add('takeProfitAt', { type: 'showTradeDialog', data: { ...data, takeProfitPrice: price } }, name);
        else add('stopLossAt', { type: 'showTradeDialog', data: { ...data, stopLossPrice: price } }, name);
      }
      const order = { needsConfirmation: true, quantity: null };
      add('marketBuyText', { type: 'createCfdMarketOrder', data: { ticker, direction: 'buy', ...order } });
      add('marketSellText', { type: 'createCfdMarketOrder', data: { ticker, direction: 'sell', ...order } });
      add(isAbove ? 'stopBuyText' : 'limitBuyText', { type: 'createCfdLimitStopBuyOrder', data: at });
      add(isAbove ? 'limitSellText' : 'stopSellText', { type: 'createCfdLimitStopSellOrder', data: at });
    } else if (info.tradingType === 'CRYPTO') {
      add('marketBuyText', { type: 'createCryptoMarketOrder', data: { ticker, direction: 'buy' } });
      if (canSell) add('marketSellText', { type: 'createCryptoMarketOrder', data: { ticker, direction: 'sell' } });
      // No stop orders in this branch: above the latest price there is no buy at a set price, and
      // below it no sell.
      if (!isAbove) add('limitBuyText', { type: 'createCryptoLimitBuyOrder', data: at });
      else if (canSell) add('limitSellText', { type: 'createCryptoLimitSellOrder', data: at });
    } else {
      add('marketBuyText', { type: 'createEquityMarketOrder', data: { ticker, direction: 'buy' } });
      if (canSell) add('marketSellText', { type: 'createEquityMarketOrder', data: { ticker, direction: 'sell' } });
      add(isAbove ? 'stopBuyText' : 'limitBuyText', { type: isAbove ? 'createEquityStopBuyOrder' : 'createEquityLimitBuyOrder', data: at });
      if (canSell)
        add(isAbove ? 'limitSellText' : 'stopSellText', {
          type: isAbove ? 'createEquityLimitSellOrder' : 'createEquityStopSellOrder',
          data: at,
        });
    }
  }
  // Stands outside the checks, so an alert is on offer even where nothing can be traded.
  add('createPriceAlert', { type: 'createPriceAlert', data: { ticker, targetPrice: price, direction } });
}
