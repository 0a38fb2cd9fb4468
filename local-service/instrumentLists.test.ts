import { getAutomatedListGroups } from '@/features/search/searchCalls';
import { useGetWatchlistsEndpoint } from '@/features/watchlists/watchlistEndpoints';
import { createCustomers } from './customers';
import { answerInstrumentLists } from './features/instrumentLists';
import { createMarket } from './market';
import type { Service } from './service';

beforeEach(() => jest.useFakeTimers({ now: new Date('2026-09-15T13:00:00Z') }));
afterEach(() => jest.useRealTimers());

function start() {
  const market = createMarket(1, Date.now);
  const answers = new Map<unknown, (request: object) => any>();
  const emit = jest.fn();
  const answer = answers.set.bind(answers);
  const socket = { connections: new Set([{ emit }]) };
  answerInstrumentLists({ market, answer, socket, now: Date.now, isGerman: () => false } as unknown as Service);
  return { market, answers, emit };
}

test('who opens an account has the favourites, and no lists that somebody else has made', () => {
  const { answers } = start();
  const account = createCustomers()[0]!.accounts[0]!;
  const getNames = (opened: object) =>
    answers.get(useGetWatchlistsEndpoint)!({ account: { ...account, ...opened } }).lists.map(
      ({ metadata }: any) => metadata.readableCaption,
    );
  expect(getNames({})).toEqual(['Favourites', 'Long run', 'Dividends']);
  expect(getNames({ id: 1, createdDate: new Date().toISOString() })).toEqual(['Favourites']);
});

test('who stays connected hears what the lists hold now, and nothing while they are the same', () => {
  const { market, answers, emit } = start();
  jest.advanceTimersByTime(60_000);
  expect(emit).not.toHaveBeenCalled();

  const { data } = answers.get(getAutomatedListGroups)!({ account: createCustomers()[0]!.accounts[0]! });
  const [winners, , popular] = data[0]!.content;
  market.movePrice('BRKL_EQ', 100_000);
  jest.advanceTimersByTime(60_000);
  const told = new Map(emit.mock.calls.map(([, , { watchlistId, instrumentCodes }]) => [watchlistId, instrumentCodes]));
  expect(told.get(winners!.instrumentSet.id)[0]).toBe('BRKL_EQ');
  expect(told.has(popular!.instrumentSet.id)).toBe(false);
});
