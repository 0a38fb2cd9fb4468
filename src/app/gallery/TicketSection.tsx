/*
 * Opens the trading ticket in prepared situations, one for each tag. A press first fills the
 * stores with an exchange, an instrument, a quote and an order with its costs and limits, and then
 * opens the screen. The screen is passed no parameters, so that filling has to come first. One
 * further tag opens the extended hours flyout on the data of the 'Buy' situation.
 */
import { dispatch } from '@/core/centralStore/centralStore';
import { syncQuoteExternal } from '@/core/socket/quotes';
import { CoreView } from '@/core/ui/CoreView';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import { Time } from '@/core/util/time';
import { exchangesSlice } from '@/features/instruments/exchangesSlice';
import type { Instrument } from '@/features/instruments/instrument';
import { parseInstruments, updateInstruments } from '@/features/instruments/instrumentsStore';
import { equityTradeScreen } from '@/features/trading/equityTradeScreen';
import { equityTradeSlice } from '@/features/trading/equityTradeSlice';
import { extendedMarketHoursInfoFlyout } from '@/features/trading/extendedMarketHoursInfoFlyout';

/**
 * The keys are at once the tag texts, the source of the tickers and, for 'Sell', what decides the
 * direction.
 */
const states = {
  Buy: { funds: 1284.5, price: 212.6, name: 'Cadence Robotics', status: 'OPEN' },
  'Buy for much': { funds: 12_204_518.75, price: 98_400, name: 'Sommerfeld Grundbesitz- und Beteiligungsgesellschaft', status: 'OPEN' },
  Sell: { funds: 0, price: 7.365, name: 'Dunemere Hotels', status: 'OPEN' },
  'No money': { funds: 0, price: 18.52, name: 'Alder & Finch Foods', status: 'OPEN' },
  'Closed market': { funds: 310, price: 18.52, name: 'Alder & Finch Foods', status: 'CLOSED' },
} as const;
type StateName = keyof typeof states;

/** Its hours are known to the local service. */
const EXCHANGE = 31;

/**
 * Built from the state's name and not the company's, since two states share a company: 'No money'
 * gives "NO MONEY_TICKET".
 */
const getTicker = (name: StateName) => `${name.toUpperCase()}_TICKET`;

/** A ticket as it stands when it has just opened. */
function openTicket(name: StateName): void {
  const { funds, price, name: fullName, status } = states[name];
  const ticker = getTicker(name);
  // Prices under 10 get three decimals, so 7.365 is not cut short, while 18.52 gets two.
  const instrument: Instrument = {
    ticker,
    shortName: fullName.slice(0, 4).toUpperCase(),
    fullName,
    type: 'STOCK',
    category: 'EQUITY',
    exchangeId: EXCHANGE,
    tradable: true,
    currency: 'GBP',
    digitsPrecision: price < 10 ? 3 : 2,
    quantityPrecision: 6,
    enabledTradingSessions: 'REGULAR_EXTENDED_OVERNIGHT',
  };
  const workingSchedules = [{ id: EXCHANGE, countryCode: 'GB', extendedHours: true }];
  const exchange = {
    enabled: true,
    localizationKey: 'exchange.london',
    readableCaption: 'London',
    type: 'EQUITY' as const,
    workingSchedules,
  };
  // The exchange goes in with its schedule before the status is set, because the update refers to
  // that schedule by id.
  dispatch(exchangesSlice.actions.setExchanges({ items: [exchange], version: 1 }));
  // 552 minutes is 9 hours 12 minutes from now, so the time lies ahead whenever the ticket is
  // opened.
  const nextWorking = new Date(Date.now() + 552 * Time.MINUTE).toISOString();
  dispatch(exchangesSlice.actions.updateExchangeWorkingSchedule([{ id: EXCHANGE, status, nextWorking }]));
  updateInstruments(parseInstruments([instrument]));
  // Buy and sell are equal, so the quote has no spread.
  syncQuoteExternal({ ticker, buy: price, sell: price, timestamp: Date.now(), session: 'regular' });

  const { opened, quantityOrderLimitsDidUpdate, setOrderCostsForAllOrderTypesIfMissing, valueOrderLimitsDidUpdate } =
    equityTradeSlice.actions;
  const currency = 'GBP';
  const held = 260;
  dispatch(
    opened({
      ticker,
      direction: name === 'Sell' ? 'sell' : 'buy',
      sourceUI: 'gallery',
      orderType: 'MARKET',
      orderCurrency: currency,
      currencySelectionType: 'forbidden',
      timeValidity: 'GOOD_TILL_CANCEL',
      accountType: 'DEMO',
      quantityPrecision: 6,
      freeFundsByCurrency: { [currency]: funds },
      isValueOrder: true,
    }),
  );
  const costs = { quantity: 1, value: price, costs: {}, total: price, exchangeRate: null };
  dispatch(setOrderCostsForAllOrderTypesIfMissing({ currency, costs }));
  // The most that can be sold follows from 260 shares held: at 7.365 that is 1,914.90. With no
  // funds maxBuy is 0, which is below the minimum of 1.
  const limits = { maxBuy: funds, maxSell: held * price, maxSellQuantity: held, minBuy: 1, minSell: 1, sellThreshold: 0 };
  dispatch(valueOrderLimitsDidUpdate({ currency, limits }));
  // The same funds counted in shares: 1284.5 / 212.6 is about 6.04. Prices in states must not be
  // 0, or this would stop being a finite number.
  const maxBuy = funds / price;
  dispatch(
    quantityOrderLimitsDidUpdate({
      currency,
      orderType: 'MARKET',
      limits: { code: ticker, maxBuy, maxOpenBuy: maxBuy, maxSell: held, maxOpenSell: held, minTrade: 0.000001 },
    }),
  );
}

const HOURS = 'Extended hours';
const tags = [...Object.keys(states), HOURS].map((id) => ({ id, props: { text: id } }));

/** The ticket for shares and funds; nothing is sent. */
export function TicketSection() {
  return (
    <CoreView paddingTop={20}>
      <TagsHorizontalList
        tags={tags}
        onTagPress={({ id }) => {
          // Has to be tested before the general case: this id is not a key of states, so
          // openTicket would find nothing to destructure.
          if (id === HOURS) {
            openTicket('Buy');
            return void extendedMarketHoursInfoFlyout.open({ ticker: getTicker('Buy') });
          }
          // The cast holds because the tags are the keys of states plus the one id handled above.
          openTicket(id as StateName);
          void equityTradeScreen.open({}, { strategy: 'modal' });
        }}
      />
    </CoreView>
  );
}
