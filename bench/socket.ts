/*
 * Compares the processor time for 4,000 quotes through the app's socket clients with that through
 * a bare socket.io client, and the time with 1,000 tickers held with that for 10. One `count` is
 * the subscriber everywhere; a measurement asks the service for events and ends when `count` has
 * seen them all. Counter and callback are shared, so measurements can't overlap.
 */
import { fork } from 'node:child_process';
import { io } from 'socket.io-client';
import { addWebSocketStatusListener, connectWebSocket } from '@/core/socket/connection';
import { quotesExtendedWsClient, quotesRegularWsClient, subscribeForQuotes } from '@/core/socket/quotes';
import { settings } from '@/core/util/buildSettings';
import { countRounds, median } from './tools';

const ROUNDS = countRounds(40);
const EVENTS_A_ROUND = 4000;

/** What the rooms add to an event: quotes for 1,000 tickers, each with its subscriber. The service runs in a process of its own. */
export async function run(): Promise<{ name: string; value: number; aim: number }[]> {
  const service = fork('local-service/socketFixture.mjs', { execArgv: ['--disable-warning=MODULE_TYPELESS_PACKAGE_JSON'] });
  const port = await new Promise((resolve) => service.once('message', ([, value]: unknown[]) => resolve(value)));
  settings.serviceUrls.public = `http://localhost:${port}/live`;

  let received = 0;
  let finish = () => {};
  const count = () => {
    received += 1;
    // Equality makes this fire once a round, on the last event expected.
    if (received === EVENTS_A_ROUND) finish();
  };

  // A connection of its own, over WebSocket from the start, so no polling comes before it.
  const bare = io(`http://localhost:${port}/demo`, { transports: ['websocket'], forceNew: true });
  // The bare client parses with the schema that the app's client has for this event, so that
  // parsing weighs on both sides.
  const { schema } = quotesExtendedWsClient.events.incoming.eqs!;
  bare.on('eqs', (payload: unknown) => {
    schema.parse(payload);
    count();
  });
  await new Promise<void>((resolve) => void bare.on('connect', resolve));

  const hold = (client: typeof quotesExtendedWsClient, tickerCount: number) => {
    const tickers = Array.from({ length: tickerCount }, (_, index) => `T${index}`);
    client.joinRoom(tickers);
    for (const ticker of tickers) subscribeForQuotes(ticker, count, client === quotesExtendedWsClient);
  };
  hold(quotesExtendedWsClient, 1000);
  hold(quotesRegularWsClient, 10);
  // Listens before connecting, so that the change of status can't be missed.
  const connected = new Promise<void>((resolve) => void addWebSocketStatusListener((status) => status === 'connected' && resolve()));
  connectWebSocket();
  await connected;

  /** The processor time of this process alone. */
  const measure = async (subSystem: '/demo' | '/live', event: 'qs' | 'eqs', tickers: number) => {
    received = 0;
    // Time spent waiting for events costs no processor time, and the forked service isn't
    // included.
    const start = process.cpuUsage();
    await new Promise<void>((resolve) => {
      // Has to be in place before the service is asked, or the last event would call the callback
      // of the round before.
      finish = resolve;
      service.send(['emitQuotes', subSystem, event, EVENTS_A_ROUND, tickers]);
    });
    const { user, system } = process.cpuUsage(start);
    return user + system;
  };
  const againstBare: number[] = [];
  const againstFew: number[] = [];
  for (let round = -5; round < ROUNDS; round++) {
    const bareTime = await measure('/demo', 'eqs', 1000);
    const manyTime = await measure('/live', 'eqs', 1000);
    const fewTime = await measure('/live', 'qs', 10);
    // The first five rounds only warm up.
    if (round < 0) continue;
    // Both ratios use the same `manyTime`: 6 against 4 bare gives 1.5, and 6 against 5 for few
    // gives 1.2.
    againstBare.push(manyTime / bareTime);
    againstFew.push(manyTime / fewTime);
  }
  service.kill();

  return [
    { name: 'a quote to one of 1,000 subscribers, against the bare socket client', value: median(againstBare), aim: 1.5 },
    { name: 'the same with 1,000 tickers held, against 10', value: median(againstFew), aim: 1.2 },
  ];
}
