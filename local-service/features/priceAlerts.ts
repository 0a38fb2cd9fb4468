import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { logInstrumentViewedEndpoint } from '@/features/instrument-page/instrumentViewed';
import {
  useCancelPriceAlert,
  useCreatePriceAlert,
  useDeletePriceAlerts,
  useDeletePriceAlertsForTicker,
  useEditPriceAlert,
  useGetPriceAlertsEndpoint,
} from '@/features/price-alerts/priceAlertEndpoints';
import { setPriceAlertPreferences, useGetPriceAlertPreferences } from '@/features/price-alerts/priceAlertPreferences';
import type { PercentChangeRule, PriceAlert, PriceAlertsPreferences } from '@/features/price-alerts/priceAlertSchemas';
import { priceAlertsWsClient } from '@/features/price-alerts/priceAlertsWsClient';
import type { Customer } from '../customers';
import { getListing } from '../listings';
import type { Price } from '../market';
import { Refusal, type Service } from '../service';
import { sendMessage } from './messages';
import { hasSignedUp } from './signUp';

type Rule = { rule: 'target'; targetPrice: number } | { rule: PercentChangeRule; deviation: number };
type Wanted = Pick<PriceAlert, 'instrumentCode' | 'direction' | 'isRecurring' | 'note'> & Rule;
/** `from`: the price that it watches, when it was set, and since when. */
type Watch = { accountId: number; alert: PriceAlert; from: number; since: number };

const periods: Partial<Record<PriceAlert['rule'], number>> = {
  within_one_hour: Time.HOUR,
  within_one_day: Time.DAY,
  within_one_week: Time.WEEK,
};
const MOST_RECURRING = 10;

/** What Ada and Bruno watch from the start; `times` is the target's part of the price. */
const firstAlerts: [accountId: number, ticker: string, Pick<Wanted, 'direction' | 'isRecurring' | 'note'>, Rule | { times: number }][] = [
  [101, 'HLCN_EQ', { direction: 'sell', isRecurring: false, note: 'Sell half of them' }, { times: 1.4 }],
  [101, 'HLCN_EQ', { direction: 'sell', isRecurring: true }, { rule: 'within_one_week', deviation: 0.3 }],
  [101, 'BRKL_EQ', { direction: 'sell', isRecurring: false }, { times: 0.7 }],
  [201, 'MERI100', { direction: 'buy', isRecurring: false }, { times: 0.8 }],
];

/** Watches prices for customers, and tells them when one has come. */
export function answerPriceAlerts(service: Service): void {
  const { market, now, socket } = service;
  let watches: Watch[] = [];
  let lastId = 0;

  /** Nobody is told of a price that their account doesn't show. */
  const ignoresExtendedHours = (accountId: number): boolean =>
    service.customers.some(({ accounts }) => accounts.some((account) => account.id === accountId && account.ignoresExtendedHours));
  /** An alert to buy watches what a customer pays. */
  const getSide = ({ bid, ask }: Price, { direction }: Pick<PriceAlert, 'direction'>) => (direction === 'buy' ? ask : bid);
  const getPrice = (accountId: number, alert: Pick<PriceAlert, 'instrumentCode' | 'direction'>): number => {
    const price = market.getPrice(alert.instrumentCode, { isExtended: !ignoresExtendedHours(accountId) });
    if (!price) throw new Refusal(404, { code: 'InstrumentNotFound' });
    return getSide(price, alert);
  };
  const tell = (accountId: number, event: Parameters<typeof priceAlertsWsClient.setEventData>[1]) => {
    for (const { session, emit } of socket.connections)
      if (session.account.id === accountId) emit(priceAlertsWsClient, 'price-alert', event);
  };

  const watch = (accountId: number, wanted: Wanted, isSystem = false): PriceAlert => {
    const from = getPrice(accountId, wanted);
    const base = { ...wanted, id: `alert-${++lastId}`, timeCreated: new Date(now()).toISOString(), isSystem };
    const alert = (base.rule === 'target' ? base : { ...base, refPrice: from }) as PriceAlert;
    watches.push({ accountId, alert, from, since: now() });
    return alert;
  };
  for (const [accountId, instrumentCode, wanted, rule] of firstAlerts) {
    const { digitsPrecision = 2 } = getListing(instrumentCode) ?? {};
    const target = 'times' in rule && round(rule.times * getPrice(accountId, { instrumentCode, ...wanted }), digitsPrecision);
    watch(accountId, { instrumentCode, ...wanted, ...('times' in rule ? { rule: 'target', targetPrice: target as number } : rule) });
  }

  const readRule = ({ rule, targetPrice, deviation }: { rule: PriceAlert['rule']; targetPrice?: number; deviation?: number }): Rule => {
    if (rule === 'target' ? !targetPrice : !deviation) throw new Refusal(400, { code: 'InvalidPriceAlert' });
    return rule === 'target' ? { rule, targetPrice: targetPrice! } : { rule, deviation: deviation! };
  };
  const limitRecurring = (accountId: number, id?: string) => {
    const others = watches.filter((each) => each.accountId === accountId && each.alert.isRecurring && each.alert.id !== id);
    if (others.length >= MOST_RECURRING)
      throw new Refusal(400, { code: 'BusinessException', context: { type: 'RecurringPriceAlertsLimitExceeded' } });
  };
  const find = (accountId: number, id: string): Watch => {
    const found = watches.find((each) => each.accountId === accountId && each.alert.id === id);
    if (!found) throw new Refusal(404, { code: 'PriceAlertNotFound' });
    return found;
  };
  const isWatched = (id: number, ticker: string) =>
    watches.some(({ accountId, alert }) => accountId === id && alert.instrumentCode === ticker);
  const drop = (isMeant: (watch: Watch) => boolean) => void (watches = watches.filter((each) => !isMeant(each)));

  service.answer(useGetPriceAlertsEndpoint, ({ account, query }) => {
    const ticker = query.get('instrumentCode');
    return watches
      .filter(({ accountId, alert }) => accountId === account.id && (!ticker || alert.instrumentCode === ticker))
      .map(({ alert }) => alert);
  });
  service.answer(useCreatePriceAlert, ({ account, body: { instrumentCode, direction, isRecurring, note, ...rest } }) => {
    if (isRecurring) limitRecurring(account.id);
    return watch(account.id, { instrumentCode, direction, isRecurring, note, ...readRule(rest) });
  });
  service.answer(useEditPriceAlert, ({ account, path, body: { direction, isRecurring, note, alterRefPrice, ...rest } }) => {
    const found = find(account.id, path.id);
    if (isRecurring) limitRecurring(account.id, path.id);
    const { id, instrumentCode, timeCreated, isSystem } = found.alert;
    const price = getPrice(account.id, { instrumentCode, direction });
    const refPrice = alterRefPrice || found.alert.rule === 'target' ? price : found.alert.refPrice;
    const base = { id, instrumentCode, timeCreated, isSystem, direction, isRecurring, note };
    const rule = readRule(rest);
    found.alert = rule.rule === 'target' ? { ...base, ...rule } : { ...base, ...rule, refPrice };
    found.from = price;
    found.since = now();
    return found.alert;
  });
  service.answer(useCancelPriceAlert, ({ account, path }) => {
    const found = find(account.id, path.id);
    drop((each) => each === found);
  });
  service.answer(useDeletePriceAlerts, ({ account }) => drop(({ accountId }) => accountId === account.id));
  service.answer(useDeletePriceAlertsForTicker, ({ account, query }) =>
    drop(({ accountId, alert }) => accountId === account.id && alert.instrumentCode === query.get('ticker')),
  );

  const preferences = new Map<number, PriceAlertsPreferences>();
  const getPreferences = (customer: Customer): PriceAlertsPreferences =>
    preferences.get(customer.id) ?? {
      threshold: 0.05,
      predefinedThresholds: [0.03, 0.05, 0.1, 0.15],
      // Nobody new finds alerts that they haven't asked for.
      volatilityAlertsEnabled: !hasSignedUp(customer),
      showPreferences: true,
    };
  service.answer(useGetPriceAlertPreferences, ({ customer }) => getPreferences(customer));
  service.answer(
    setPriceAlertPreferences,
    ({ customer, body }) => void preferences.set(customer.id, { ...getPreferences(customer), ...body }),
  );
  service.answer(logInstrumentViewedEndpoint, ({ account, customer, query }) => {
    const instrumentCode = query.get('ticker') ?? '';
    const { volatilityAlertsEnabled, threshold: deviation } = getPreferences(customer);
    if (!volatilityAlertsEnabled || isWatched(account.id, instrumentCode)) return;
    const wanted = { instrumentCode, direction: 'sell', isRecurring: false, rule: 'within_one_day', deviation } as const;
    tell(account.id, { priceAlertEventType: 'SYSTEM_ALERT_CREATED', priceAlarm: watch(account.id, wanted, true) });
  });

  const getChange = (price: number, from: number): number => Math.abs(price / from - 1);
  const isReached = ({ alert, from }: Watch, price: number): boolean =>
    alert.rule === 'target'
      ? Math.sign(alert.targetPrice - price) !== Math.sign(alert.targetPrice - from)
      : getChange(price, alert.refPrice) >= alert.deviation;

  const sayThatItHasCome = (
    accountId: number,
    alert: Pick<PriceAlert, 'instrumentCode' | 'note'>,
    come: { price: number } | { change: number },
  ) => {
    const customer = service.customers.find(({ accounts }) => accounts.some(({ id }) => id === accountId));
    const { instrumentCode: ticker, note } = alert;
    const { fullName: instrument, currency } = getListing(ticker) ?? {};
    if (!customer) return;
    sendMessage(
      service,
      customer,
      'price' in come ? 'price-alert-target' : 'price-alert-change',
      { ...('price' in come ? { price: { ...come, currency } } : { change: { percentage: come.change } }), ticker, instrument, note },
      { accountId, type: 'alert', important: true, navigation: { screen: 'instrument', payload: { ticker } } },
    );
  };

  /** How far each price has been from the last close, at any hour and in the regular ones, and since when that counts. */
  const furthest = new Map<string, { change: number; regularChange: number; at: number }>();
  /** Coins and CFDs are watched for who looks at them, anything else for who holds it: once a day. */
  market.onPrice(({ ticker: instrumentCode, bid, session }) => {
    const close = getListing(instrumentCode)?.category === 'EQUITY' && market.getReferencePrice(instrumentCode, { isExtended: true });
    if (!close) return;
    const change = getChange(bid, close.price);
    const known = furthest.get(instrumentCode) ?? { change, regularChange: change, at: close.at };
    const before = known.at === close.at ? known : { change: 0, regularChange: 0 };
    furthest.set(instrumentCode, {
      change: Math.max(before.change, change),
      regularChange: session === 'OPEN' ? Math.max(before.regularChange, change) : before.regularChange,
      at: close.at,
    });
    if (change <= before.regularChange) return;
    for (const customer of service.customers) {
      const { volatilityAlertsEnabled, threshold: deviation } = getPreferences(customer);
      if (!volatilityAlertsEnabled || change < deviation) continue;
      for (const { id, ignoresExtendedHours: isRegularOnly } of customer.accounts) {
        const wasTold = (isRegularOnly ? before.regularChange : before.change) >= deviation;
        if (wasTold || (isRegularOnly && session !== 'OPEN') || isWatched(id, instrumentCode)) continue;
        if (service.ledger.holdings(id).some(({ ticker }) => ticker === instrumentCode))
          sayThatItHasCome(id, { instrumentCode }, { change });
      }
    }
  });

  market.onPrice((quote) => {
    for (const each of watches.filter(({ alert }) => alert.instrumentCode === quote.ticker)) {
      const { accountId, alert, since } = each;
      if (quote.session !== 'OPEN' && ignoresExtendedHours(accountId)) continue;
      const price = getSide(quote, alert);
      const isOver = now() - since > (periods[alert.rule] ?? Infinity);
      if (isReached(each, price)) {
        tell(accountId, { priceAlertEventType: 'TRIGGERED', priceAlarm: { id: alert.id } });
        sayThatItHasCome(
          accountId,
          alert,
          alert.rule === 'target' ? { price: alert.targetPrice } : { change: getChange(price, alert.refPrice) },
        );
        drop((other) => other === each);
        // It waits anew, from here.
        if (alert.isRecurring) {
          const next = alert.rule === 'target' ? alert : { ...alert, refPrice: price };
          // At its very target it has come over, and only the way back counts.
          const from = alert.rule === 'target' && price === alert.targetPrice ? 2 * price - each.from : price;
          watches.push({ accountId, alert: next, from, since: now() });
          tell(accountId, { priceAlertEventType: 'SYSTEM_ALERT_CREATED', priceAlarm: next });
        }
      } else if (isOver && alert.rule !== 'target') {
        Object.assign(each, { alert: { ...alert, refPrice: price }, since: now() });
        tell(accountId, { priceAlertEventType: 'REF_PRICE_CHANGED', priceAlarm: { id: alert.id, refPrice: price } });
      }
    }
  });
}
