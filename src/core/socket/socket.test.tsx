import { type ChildProcess, fork } from 'node:child_process';
import { act, render, renderHook, waitFor } from '@testing-library/react';
import { useRef } from 'react';
import { Text } from 'react-native';
import { z } from 'zod';
import { logException } from '@/core/analytics/crashReporter';
import { setBaseURL } from '@/core/api/apiConfiguration';
import { settings } from '@/core/util/buildSettings';
import { range } from '@/core/util/collections';
import { type CustomerFacts, setCustomerFactsSource } from '@/core/util/customerFacts';
import { ServerTime } from '@/core/util/serverTime';
import { announceSessionRenewal, changeSession } from '@/core/util/session';
import { hurryTimers } from '@/core/util/testing';
import { Time, delay } from '@/core/util/time';
import {
  addWebSocketStatusListener,
  connectWebSocket,
  disconnectWebSocket,
  emitMockWebSocketEvent,
  getWebSocketStatus,
  setWebSocketConnectionOptions,
  socketLayerEvents,
  suspendWebSocket,
} from './connection';
import { createDirectClient } from './createDirectClient';
import { type EmitJoinOrLeave, createRoomClient } from './createRoomClient';
import { emitOnePerKey, emitPrefixedLists, emitWholeRoom } from './joinProtocols';
import { joinPositionsRoom, leavePositionsRoom, useJoinPositionsRoom } from './portfolioRooms';
import { setExtendedPricesSetting, useInstrumentPrice, useJoinQuotesRooms, usePricesAreOldSince } from './quotes';

jest.mock('@/core/analytics/crashReporter', () => ({ logException: jest.fn() }));

hurryTimers();

let service: ChildProcess;
/** What reached the service since the last look. */
const messages: unknown[][] = [];
const tell = (...order: unknown[]) => service.send(order);

/** Waits for so many, and a little longer for what shouldn't come. */
async function takeMessages(count: number) {
  await waitFor(() => messages.length >= count || Promise.reject(new Error(`Only ${messages.length} messages came`)));
  await delay(50);
  return messages.splice(0);
}

const held: (() => void)[] = [];

/** Longer than a leave is held back. */
const waitForLeaves = () => act(() => delay(1100));

const createRoom = (prefix: string, emitJoinOrLeave: EmitJoinOrLeave = emitPrefixedLists) =>
  createRoomClient({
    events: { incoming: { news: { schema: z.string() } } },
    room: { prefix, emitJoinOrLeave, extractSuffixFromEventData: ({ payload }) => payload.split(':')[0] },
  });

/** The service looks for the device's id in the address. */
const connected = ['connected', 7, 'LIVE', 'device'];

beforeAll(async () => {
  service = fork('local-service/socketFixture.mjs', { execArgv: ['--disable-warning=MODULE_TYPELESS_PACKAGE_JSON'] });
  const port = await new Promise((resolve) => service.once('message', ([, value]: unknown[]) => resolve(value)));
  service.on('message', (message: unknown[]) => messages.push(message));
  settings.serviceUrls.public = `http://localhost:${port}/live`;
  document.cookie = 'customer=7';
  setWebSocketConnectionOptions((current) => current && { ...current, query: { dUUID: 'device' } });
});
beforeEach(async () => {
  connectWebSocket();
  await takeMessages(1);
});
afterEach(() => {
  for (const leave of held.splice(0)) leave();
  act(disconnectWebSocket);
  messages.length = 0;
});
afterAll(() => void service.kill());

test('is open while it is wanted and nothing suspends it', async () => {
  const statuses: string[] = [];
  const stopListening = addWebSocketStatusListener((status) => statuses.push(status));
  const endFirst = suspendWebSocket('app-in-background');
  const endSecond = suspendWebSocket('close-account');
  endFirst();
  expect(getWebSocketStatus()).toBe('disconnected');
  endSecond();
  expect(await takeMessages(1)).toEqual([connected]);
  disconnectWebSocket();
  suspendWebSocket('app-in-background')();
  expect(await takeMessages(0)).toEqual([]);
  expect(statuses).toEqual(['disconnected', 'connecting', 'connected', 'disconnected']);
  stopListening();
});

test('comes back after the network broke off, the service said goodbye, or refused it', async () => {
  tell('drop');
  expect(await takeMessages(1)).toEqual([connected]);
  tell('closeConnections', 7);
  expect(await takeMessages(1)).toEqual([connected]);

  document.cookie = 'customer=nobody';
  suspendWebSocket('app-in-background')();
  await delay(200);
  expect(getWebSocketStatus()).toBe('connecting');
  document.cookie = 'customer=7';
  announceSessionRenewal();
  expect(await takeMessages(1)).toEqual([connected]);
});

test('begins anew with a new session, though the connection of the old one still holds', async () => {
  announceSessionRenewal();
  expect(await takeMessages(1)).toEqual([connected]);
});

test('gives a service in trouble ever more time, until a connection has lasted', async () => {
  const settled = jest.fn();
  tell('setInTrouble', true);
  tell('drop');
  await waitFor(() => expect(getWebSocketStatus()).toBe('connecting'));
  const stopListening = socketLayerEvents.on('settled', settled);
  await delay(15_000);
  expect(messages.splice(0).length).toBeLessThan(6);
  expect(settled).not.toHaveBeenCalled();
  tell('setInTrouble', false);
  // As when the customer comes back to the app.
  suspendWebSocket('app-in-background')();
  await takeMessages(1);
  await waitFor(() => expect(settled).toHaveBeenCalledTimes(1));
  stopListening();

  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + Time.MINUTE);
  tell('drop');
  await delay(4000);
  now.mockRestore();
  expect(messages).toEqual([connected]);
});

test('stays with the account on display while a log-in to the other sub-system is under way', async () => {
  setCustomerFactsSource({ getFacts: () => ({ isLoggedIn: true, accountType: 'LIVE' }), subscribe: () => () => {} });
  setBaseURL('public', 'DEMO');
  suspendWebSocket('app-in-background')();
  expect(await takeMessages(1)).toEqual([connected]);
  setBaseURL('public', 'LIVE');
});

test('sends the first join and the last leave of a key, and nothing for what cancels out', async () => {
  const room = createRoom('a');
  const leaveFirst = room.joinRoom(['x', 'y']);
  const leaveSecond = room.joinRoom(['x']);
  expect(await takeMessages(1)).toEqual([['s-a', ['x', 'y']]]);
  leaveFirst();
  leaveFirst();
  const leaveAgain = room.joinRoom(['y']);
  await waitForLeaves();
  expect(await takeMessages(0)).toEqual([]);
  leaveSecond();
  leaveAgain();
  expect(await takeMessages(1)).toEqual([['us-a', ['x', 'y']]]);
});

test('holds back only the last of many leaves, as when a long list flies by', async () => {
  const keys = range(0, 20).map(String);
  const room = createRoom('c');
  const leaves = keys.map((key) => room.joinRoom([key]));
  await takeMessages(1);
  for (const leave of leaves) leave();
  await waitForLeaves();
  expect(await takeMessages(2)).toEqual([
    ['us-c', keys.slice(0, 12)],
    ['us-c', keys.slice(12)],
  ]);
});

test('speaks the protocol of the room', async () => {
  const leaveKeys = createRoom('/TN', emitOnePerKey).joinRoom(['x', 'y']);
  const leaveRoom = createRoom('/OP', emitWholeRoom).joinRoom();
  expect(await takeMessages(3)).toEqual([
    ['s', '/TN', ['x']],
    ['s', '/TN', ['y']],
    ['s', '/OP'],
  ]);
  leaveKeys();
  leaveRoom();
  expect(await takeMessages(3)).toEqual([
    ['us', '/TN', ['x']],
    ['us', '/TN', ['y']],
    ['us', '/OP'],
  ]);
});

test('joins at every connect, at once, all that is held by then', async () => {
  const room = createRoom('b');
  held.push(room.joinRoom(['x']));
  const leave = room.joinRoom(['y']);
  expect(await takeMessages(1)).toEqual([['s-b', ['x', 'y']]]);
  disconnectWebSocket();
  leave();
  room.joinRoom(['z'])();
  room.joinRoom()();
  held.push(room.joinRoom(['v', 'w']));
  connectWebSocket();
  expect(await takeMessages(2)).toEqual([connected, ['s-b', ['x', 'v', 'w']]]);
  tell('drop');
  expect(await takeMessages(2)).toEqual([connected, ['s-b', ['x', 'v', 'w']]]);
  room.refreshRoom();
  expect(await takeMessages(1)).toEqual([['s-b', ['x', 'v', 'w']]]);
});

test('hands an event to those whom it concerns, and keeps it for whoever comes later', async () => {
  const room = createRoom('c');
  const heard: string[] = [];
  room.subscribe('news', ({ payload }) => heard.push(`x ${payload}`), ['x']);
  room.subscribe(['news'], ({ payload }) => heard.push(`news ${payload}`));
  room.subscribe('*', ({ event, payload }) => heard.push(`all ${event} ${payload}`));
  held.push(room.joinRoom(['x']));
  expect(await takeMessages(1)).toEqual([['s-c', ['x']]]);
  expect(room.isAnswered('x')).toBe(false);
  tell('emitToRoom', 'c', 'y', 'news', 'y:not joined');
  tell('emitToRoom', 'c', 'x', 'news', 'x:1');
  tell('emitToCustomer', 8, 'news', 'x:of somebody else');
  tell('emitToCustomer', 7, 'news', 'y:2');
  await waitFor(() => expect(heard).toEqual(['all news x:1', 'news x:1', 'x x:1', 'all news y:2', 'news y:2']));
  expect(room.isAnswered('x')).toBe(true);

  const late = renderHook(() => room.useEventData('news', 'x', { joinRoom: false }));
  expect(late.result.current).toEqual({ payload: 'x:1' });
  expect(room.getEventData('news', '*')).toEqual({ payload: 'y:2' });
});

test('drops and reports what its schema refuses, and spares the others a listener that throws', async () => {
  const client = createDirectClient({ events: { incoming: { order: { schema: z.object({ id: z.number() }) } } } });
  const heard: unknown[] = [];
  client.subscribe('*', () => {
    throw new Error('broken listener');
  });
  client.subscribe('order', (record) => heard.push(record));
  tell('emitUnchecked', 'order', { id: 'seven' });
  tell('emitUnchecked', 'order');
  tell('emitUnchecked', 'order', { id: 7, extra: true });
  await waitFor(() => expect(heard).toEqual([{ event: 'order', payload: { id: 7 } }]));
  emitMockWebSocketEvent('order', { id: null });
  emitMockWebSocketEvent('order', { id: 8 });
  expect(client.getEventData('order')).toEqual({ payload: { id: 8 } });
  expect(heard).toHaveLength(2);
  const reports = jest.mocked(logException).mock.calls.map(([, details]) => details?.data);
  expect(reports).toEqual([{ droppedEvent: 'order' }, { event: 'order' }, { event: 'order' }]);
});

test('nothing of an account reaches the one after it', async () => {
  const room = createRoom('d');
  const heard: string[] = [];
  room.subscribe('news', ({ payload }) => {
    heard.push(payload);
    // As when an event ends the session.
    if (payload === 'x:last') changeSession({ customerId: 7, accountId: 72 });
  });
  room.subscribe('news', ({ payload }) => heard.push(`next ${payload}`));
  held.push(room.joinRoom(['x']));
  const reader = renderHook(() => room.useEventData('news', 'x'));
  act(() => void changeSession({ customerId: 7, accountId: 71 }));
  expect(await takeMessages(2)).toEqual([connected, ['s-d', ['x']]]);
  tell('emitToRoom', 'd', 'x', 'news', 'x:first');
  tell('emitToRoom', 'd', 'x', 'news', 'x:last');
  tell('emitToRoom', 'd', 'x', 'news', 'x:too late');
  await waitFor(() => expect(heard).toEqual(['x:first', 'next x:first', 'x:last']));
  expect(room.getEventData('news', 'x')).toBeUndefined();
  expect(reader.result.current).toBeUndefined();
  // Joins and listeners stay.
  expect(await takeMessages(2)).toEqual([connected, ['s-d', ['x']]]);
  expect(heard).toHaveLength(3);
  act(() => void changeSession({ customerId: null, accountId: null }));
  expect(await takeMessages(0)).toEqual([]);
  expect(getWebSocketStatus()).toBe('disconnected');
});

test('a quote draws the rows of its ticker alone, from the room that the account uses', async () => {
  function Row({ ticker }: { ticker: string }) {
    const drawn = useRef(0);
    drawn.current += 1;
    return <Text>{`${ticker} ${useInstrumentPrice(ticker) ?? '-'} drawn ${drawn.current}`}</Text>;
  }
  function Rows({ tickers }: { tickers: string[] }) {
    useJoinQuotesRooms([]);
    return tickers.map((ticker) => <Row key={ticker} ticker={ticker} />);
  }
  let isExtended = true;
  const listeners = new Set<() => void>();
  setExtendedPricesSetting({
    get: () => isExtended,
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  });
  const view = render(<Rows tickers={['A', 'B']} />);
  expect(await takeMessages(1)).toEqual([['s-eqs', ['A', 'B']]]);
  await view.findByText('B 1.5 drawn 2');
  tell('emitToRoom', 'eqs', 'A', 'eqs', 'QR|A|2|2.1|2');
  tell('emitToRoom', 'eqs', 'A', 'eqs', 'QR|A|2|2.2|3');
  await view.findByText('A 2 drawn 3');
  view.getByText('B 1.5 drawn 2');

  isExtended = false;
  act(() => listeners.forEach((listener) => listener()));
  view.getByText('A - drawn 4');
  expect(await takeMessages(2)).toEqual([
    ['s-qs', ['A', 'B']],
    ['us-eqs', ['A', 'B']],
  ]);
});

test('prices are old some seconds after the connection was lost, until there is one that holds', async () => {
  const { result, rerender } = renderHook(usePricesAreOldSince);
  await act(() => delay(1500));
  let resume = () => {};
  const lostAt = ServerTime.now();
  act(() => void (resume = suspendWebSocket('app-in-background')));
  expect(result.current).toBeUndefined();
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + Time.MINUTE);
  rerender();
  expect(result.current).toBeGreaterThanOrEqual(lostAt);
  expect(result.current).toBeLessThan(lostAt + Time.SECOND);
  now.mockRestore();
  act(resume);
  await act(() => delay(2000));
  expect(result.current).toBeUndefined();
});

test('prices are old without a first connection, too, but for nobody who has logged out', async () => {
  const { result } = renderHook(usePricesAreOldSince);
  document.cookie = 'customer=nobody';
  act(() => void changeSession({ customerId: 7, accountId: 1 }));
  await delay(200);
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + Time.MINUTE);
  await waitFor(() => expect(result.current).toBeDefined());
  act(() => void changeSession({ customerId: null, accountId: null }));
  expect(result.current).toBeUndefined();
  now.mockRestore();
  document.cookie = 'customer=7';
});

test('prices are as old as the sleep of a device that finds its connection dead', async () => {
  const { result } = renderHook(usePricesAreOldSince);
  await act(() => delay(1500));
  const fellAsleepAt = ServerTime.now();
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + Time.HOUR);
  tell('drop');
  await waitFor(() => expect(result.current).toBeLessThan(fellAsleepAt + Time.SECOND));
  await waitFor(() => expect(result.current).toBeUndefined());
  now.mockRestore();
});

test('follows the positions of the current account in the room of its type, once it may trade', async () => {
  let facts: CustomerFacts = { isLoggedIn: true, tradingType: 'ISA', isReadyToTrade: false };
  const listeners = new Set<() => void>();
  setCustomerFactsSource({
    getFacts: () => facts,
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  });
  const changeFacts = (change: Partial<CustomerFacts>) =>
    act(() => {
      facts = { ...facts, ...change };
      listeners.forEach((listener) => listener());
    });
  const reconnect = () => suspendWebSocket('app-in-background')();

  const screen = renderHook(({ tickers }) => useJoinPositionsRoom(tickers), { initialProps: { tickers: ['A', 'B'] } });
  joinPositionsRoom();
  expect(await takeMessages(0)).toEqual([]);
  changeFacts({ isReadyToTrade: true });
  joinPositionsRoom();
  expect(await takeMessages(1)).toEqual([['s', '/EQP', ['t-A', 't-B']]]);
  reconnect();
  expect(await takeMessages(2)).toEqual([connected, ['s', '/EQP', ['t-A', 't-B']]]);
  screen.rerender({ tickers: ['B'] });
  await waitForLeaves();
  expect(await takeMessages(1)).toEqual([['s', '/EQP', ['t-B']]]);

  changeFacts({ tradingType: 'CFD' });
  joinPositionsRoom();
  expect(await takeMessages(1)).toEqual([['s', '/POS', ['B']]]);
  changeFacts({ tradingType: 'CASH_ISA' });
  leavePositionsRoom();
  await waitForLeaves();
  reconnect();
  expect(await takeMessages(1)).toEqual([connected]);
});
