import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { AppsFlyer } from '@/core/analytics/appsFlyer';
import { logFirebaseEvent, logGtmEvent } from '@/core/analytics/firebase';
import {
  logOneTimeAmplitudeEvent,
  logOneTimeAppsFlyerEvent,
  logOneTimeConversionEvent,
  logOneTimeFirebaseEvent,
  logOneTimeGtmEvent,
} from '@/core/analytics/oneTimeEvents';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { getCustomerRegisterDate, getCustomerState } from '@/store/customer/customer';
import type { ReviewedOrder } from './place-order/orderMachine';

export type TradeParameters = {
  instrumentCode: string;
  direction: TradingDirection;
  /** Of the order. */
  currency: string;
  instrumentCurrency: string;
  fxRate?: number;
  /** Without sign. */
  quantity: number;
  /** The text where nobody knows it, as for a closed CFD position. */
  value: number | 'undefined';
};

/** What the channels count of a trade's worth: what it brings in. */
const VALUE_SHARE = 0.0015;
/** Who registered before has traded already. */
const FIRST_REGISTRATION = new Date(2022, 2, 16);

function getLoggingPlatformSpecificParams(trade: TradeParameters) {
  const { customerUuid, email, currentAccount } = getCustomerState();
  if (!customerUuid || !email || !currentAccount) return undefined;
  const isAsGiven = trade.value === 'undefined' || currentAccount.tradingType === 'CFD';
  const firebase = { ...trade, value: isAsGiven ? trade.value : Number(trade.value) * VALUE_SHARE };
  return { account: currentAccount, firebase, gtm: { user_id: customerUuid, customerEmail: email, ...firebase } };
}

/** A CFD trade counts as a trade too. */
function getNames({ type, tradingType }: { type: string; tradingType: string }) {
  const names = type === 'LIVE' ? (['', '-cfd'] as const) : (['-demo', '-demo-cfd'] as const);
  return tradingType === 'CFD' ? names : names.slice(0, 1);
}
type Name = ReturnType<typeof getNames>[number];
const suffixes = { '': '', '-cfd': '_cfd', '-demo': '_demo', '-demo-cfd': '_demo_cfd' } as const satisfies Record<Name, string>;

export function trackTrade(trade: TradeParameters): void {
  const params = getLoggingPlatformSpecificParams(trade);
  if (!params) return;
  const instrument = { instrumentCode: trade.instrumentCode };
  for (const name of getNames(params.account)) {
    AmplitudeLogger.logEvent(`ad-track-trade${name}`, instrument);
    AppsFlyer.logEvent(`trade${suffixes[name]}`, instrument);
    logFirebaseEvent(`trade${suffixes[name]}`, params.firebase);
    logGtmEvent(`trade${suffixes[name]}`, params.gtm);
  }
}

export function maybeTrackFirstTrade(trade: TradeParameters): void {
  const registeredAt = getCustomerRegisterDate();
  const params = getLoggingPlatformSpecificParams(trade);
  if (!params || !registeredAt || registeredAt < FIRST_REGISTRATION) return;
  for (const name of getNames(params.account)) {
    logOneTimeAmplitudeEvent(`first-trade${name}`);
    void logOneTimeFirebaseEvent(`first_trade${suffixes[name]}`, params.firebase);
    void logOneTimeGtmEvent(`first_trade${suffixes[name]}`, params.gtm);
    void logOneTimeAppsFlyerEvent(`first_trade${suffixes[name]}`, {});
    void logOneTimeConversionEvent(`first-trade${name}`, {});
  }
}

/** `filledQuantity`: what money came to that was ordered for. */
export function trackPlacedOrder(order: ReviewedOrder, filledQuantity = 0): void {
  const { ticker, direction, currency, costs, quantity, value } = order;
  const trade: TradeParameters = {
    instrumentCode: ticker,
    direction,
    currency,
    instrumentCurrency: getInstrument(ticker)?.currency ?? currency,
    fxRate: costs?.exchangeRate?.rate,
    quantity: quantity ?? costs?.quantity ?? filledQuantity,
    value: value ?? costs?.value ?? 'undefined',
  };
  trackTrade(trade);
  maybeTrackFirstTrade(trade);
}
