/*
 * Keeps the notifications of each customer, pushes new ones to open connections and manages the
 * channels they may arrive by. A message is stored newest first and then emitted to the sessions
 * it concerns; a request or a new connection reads the stored list. The first read for an account
 * also adds messages about its earlier ledger movements. Channel settings are kept separately,
 * except that push and e-mail for offers follow the customer's marketing consent.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { getNotifications, markAsAcknowledged } from '@/core/api/notificationCalls';
import type { BackendNotificationSchema, NotificationCategory } from '@/core/schemas/notifications';
import { round } from '@/core/util/rounding';
import { getNotificationCategories, setNotificationChannelState } from '@/features/notifications/notificationSettingsEndpoints';
import { notificationsWsClient } from '@/features/notifications/notificationsWsClient';
import type { Account, Customer } from '../customers';
import type { LedgerEntry } from '../ledger';
import { getListing } from '../listings';
import { changeMarketingWays, getMarketingWays } from '../marketingConsent';
import { Refusal, type Service } from '../service';

/**
 * The schema's input type, which is the form before parsing, since messages are sent from here and
 * parsed by the receiver.
 */
type Message = z.input<typeof BackendNotificationSchema>;
/** Without an account it concerns all of them. */
type Kept = { message: Message; accountId?: number };
/**
 * The accountId is given along with the message's options, but sendMessage takes it out and keeps
 * it beside the message, so clients don't receive it.
 */
type More = Pick<Message, 'id' | 'type' | 'important' | 'navigation'> & Pick<Kept, 'accountId'>;

/**
 * Keyed by the customer object itself, so an equal copy of a customer would find no messages.
 */
const messages = new WeakMap<Customer, Kept[]>();
const getMessages = (customer: Customer, accountId: number): Message[] =>
  (messages.get(customer) ?? [])
    .filter((kept) => kept.accountId === undefined || kept.accountId === accountId)
    .map(({ message }) => message);

/**
 * Puts the new one at the front, so callers that add several have to begin with the oldest.
 */
const keep = (customer: Customer, kept: Kept) => void messages.set(customer, [kept, ...(messages.get(customer) ?? [])]);

/** Writes a customer what became of something, by the key of the text and what is put in there. */
export function sendMessage(
  service: Pick<Service, 'now' | 'socket'>,
  customer: Customer,
  key: string,
  keyContext: Message['keyContext'],
  { accountId, id = randomUUID(), ...more }: Partial<More> = {},
): void {
  // The spread comes first so that nothing in it can replace the timestamp, the key or the
  // context.
  const message: Message = { ...more, id, timestamp: new Date(service.now()).toISOString(), key, keyContext };
  // Stored before it is sent, so a customer without an open connection finds it at the next read.
  keep(customer, { message, accountId });
  for (const { session, emit } of service.socket.connections) {
    // A message without an account goes to all of the customer's sessions, one with an account
    // just to the sessions that have it open.
    const isMeant = session.customer === customer && (accountId === undefined || accountId === session.account.id);
    if (isMeant) emit(notificationsWsClient, 'platform-message', { type: 'ADDED', message });
  }
}

/** How many of an account's latest movements its customer was told of. */
const MOST_TOLD = 12;

/**
 * Gives undefined for movements that customers aren't told of, such as interest, and callers then
 * send nothing.
 */
function describeMovement({ kind, ticker, quantity = 0, price, cents, currency }: LedgerEntry): Partial<Message> | undefined {
  const listing = ticker ? getListing(ticker) : undefined;
  // The sign is dropped because the text's key already tells the direction: -1234 cents become
  // 12.34.
  const amount = { amount: Math.abs(cents) / 100, currency };
  const instrument = { ticker, instrument: listing?.fullName };
  const navigation = { screen: 'instrument', payload: { ticker } };
  if (kind === 'deposit') return { type: 'check', key: 'bank-deposit-executed', keyContext: { amount } };
  // A deposit has no instrument and is therefore handled above; from here on a message needs a
  // listing to name.
  if (!listing) return undefined;
  if (kind === 'dividend') return { type: 'dividend', key: 'dividend-paid', keyContext: { ...instrument, amount }, navigation };
  if (kind !== 'buy' && kind !== 'sell') return undefined;
  const trade = {
    quantity: { quantity: Math.abs(quantity) },
    price: { price: round(price ?? 0, listing.digitsPrecision), currency: listing.currency },
  };
  return { type: 'check', key: kind === 'buy' ? 'order-bought' : 'order-sold', keyContext: { ...instrument, ...trade }, navigation };
}

/** Of an order that ran while nobody was waiting for it. */
export function tellOfTrade(service: Service, account: Account): void {
  const customer = service.customers.find(({ id }) => id === account.customerId);
  // Takes the last entry in the account's ledger to be the trade, so this has to be called right
  // after the trade is written, before another movement follows it.
  const entry = service.ledger.entries(account.id).at(-1);
  // With no entry, or one that isn't told of, the key is undefined and the next line sends
  // nothing.
  const { key, keyContext, ...more } = (entry && describeMovement(entry)) ?? {};
  if (customer && key) sendMessage(service, customer, key, keyContext, { ...more, accountId: account.id, important: true });
}

/** What became of an order or a position by itself. */
export function tellOfInstrument(
  service: Pick<Service, 'customers' | 'now' | 'socket'>,
  account: Account,
  key: string,
  ticker: string,
  result?: number,
): void {
  const customer = service.customers.find(({ id }) => id === account.customerId);
  if (!customer) return;
  const instrument = { ticker, instrument: getListing(ticker)?.fullName };
  // Compared with undefined, so a result of exactly 0 is still shown.
  const context = result === undefined ? instrument : { ...instrument, result: { amount: result, currency: account.currencyCode } };
  const navigation = { screen: 'instrument', payload: { ticker } };
  sendMessage(service, customer, key, context, { accountId: account.id, type: 'x', important: true, navigation });
}

/** What was told before the service started: the latest wasn't seen yet. */
function tellOfThePast({ ledger }: Service, customer: Customer, account: Account): void {
  // Sorted by time because entries can be written with earlier dates, and oldest first because
  // keep puts each one at the front.
  const entries = ledger.entries(account.id).toSorted((one, other) => one.at - other.at);
  const told = entries.flatMap((entry) => {
    // Movements that belong to a pie are left out, so they don't use up places among the latest
    // ones.
    const description = entry.pieId === undefined && describeMovement(entry);
    return description ? [{ entry, description }] : [];
  });
  for (const [index, { entry, description }] of told.slice(-MOST_TOLD).entries()) {
    // The index counts within the slice: of 20 movements 12 are kept and the last has index 11, of
    // 3 it has index 2.
    const isLast = index === Math.min(told.length, MOST_TOLD) - 1;
    // The id is derived from the entry, so it can be traced back to its movement. All but the
    // latest are marked as received.
    const message = { ...description, id: `movement-${entry.id}`, timestamp: new Date(entry.at).toISOString(), isReceived: !isLast };
    keep(customer, { message, accountId: account.id });
  }
}

/**
 * Builds new objects on each call, since channel states are changed in place and mustn't be shared
 * between customers.
 */
const createCategories = (): NotificationCategory[] =>
  (['general', 'orders', 'payments', 'price-alerts', 'social', 'offers'] as const).map((name) => ({
    name,
    channels: [
      { id: 1, type: 'in-app', state: name === 'offers' ? 'enabled' : 'required' },
      { id: 2, type: 'push', state: 'enabled' },
      { id: 3, type: 'email', state: name === 'general' ? 'required' : name === 'price-alerts' ? 'suspended' : 'disabled' },
    ],
  }));

/** For tests alone: something that the customer is told. */
const sendFromOutside = createEndpoint({
  access: 'write',
  route: {
    name: 'message',
    method: 'POST',
    path: '/control/message',
    payload: {
      body: z.object({
        customerId: z.number(),
        key: z.string(),
        keyContext: z.record(z.string(), z.unknown()),
        more: z.custom<Partial<More>>(),
      }),
    },
  },
});

export function answerMessages(service: Service): void {
  // Accounts whose past has been added already; without it each read would add the same movements
  // again.
  const told = new Set<number>();
  // Shared by the request and the socket, so whichever comes first brings in the past and both
  // give the same list.
  const read = (customer: Customer, account: Account) => {
    if (!told.has(account.id)) tellOfThePast(service, customer, account);
    told.add(account.id);
    return getMessages(customer, account.id);
  };
  service.answer(getNotifications, ({ customer, account }) => read(customer, account));
  service.answer(markAsAcknowledged, ({ customer, path }) => {
    const ids = path.ids.split(',');
    // Changes the stored message itself, so later reads show it as received. It looks through all
    // of the customer's messages, whichever account they concern, and passes over unknown ids.
    for (const { message } of messages.get(customer) ?? []) if (ids.includes(message.id)) message.isReceived = true;
  });
  // A new connection first gets the whole list; later messages arrive singly from sendMessage.
  service.socket.onConnect(({ session, emit }) =>
    emit(notificationsWsClient, 'platform-message-sync', read(session.customer, session.account)),
  );
  service.answerAnyone(sendFromOutside, ({ body: { customerId, key, keyContext, more } }) => {
    const customer = service.customers.find(({ id }) => id === customerId);
    // An unknown customer id is ignored without an error.
    if (customer) sendMessage(service, customer, key, keyContext, more);
  });

  const categories = new WeakMap<Customer, NotificationCategory[]>();
  const getCategories = (customer: Customer) => {
    const own = categories.get(customer) ?? createCategories();
    categories.set(customer, own);
    // Push and e-mail for offers are set anew from the marketing consent on each call, so a change
    // made elsewhere shows up here. Without a recorded consent they are disabled; the in-app
    // channel keeps its own state.
    const ways = getMarketingWays(customer);
    for (const channel of own.find(({ name }) => name === 'offers')?.channels ?? []) {
      if (channel.type === 'push' || channel.type === 'email') channel.state = ways?.[channel.type] ? 'enabled' : 'disabled';
    }
    return own;
  };
  service.answer(getNotificationCategories, ({ customer }) => getCategories(customer));
  service.answer(setNotificationChannelState, ({ customer, path, body }) => {
    const category = getCategories(customer).find(({ name }) => name === path.name);
    const channel = category?.channels.find(({ id }) => String(id) === path.id);
    if (!channel) throw new Refusal(404, { code: 'ChannelNotFound' });
    // These two states can't be changed by the customer. The check comes before the assignment, so
    // the refused channel stays as it was.
    if (channel.state === 'required' || channel.state === 'suspended') throw new Refusal(409, { code: 'ChannelFixed' });
    channel.state = body.state;
    // Has to be passed on to the consent, or the next getCategories would overwrite the new state
    // with the old one.
    if (path.name === 'offers' && channel.type !== 'in-app') changeMarketingWays(customer, { [channel.type]: body.state === 'enabled' });
  });
}
