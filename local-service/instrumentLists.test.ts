import { getAutomatedListGroups } from '@/features/search/searchCalls';
import { createCustomers } from './customers';
import { answerInstrumentLists } from './features/instrumentLists';
import { createMarket } from './market';
import type { Service } from './service';

beforeEach(() => jest.useFakeTimers({ now: new Date('2026-09-15T13:00:00Z') }));
afterEach(() => jest.useRealTimers());

test('who stays connected hears what the lists hold now, and nothing while they are the same', async () => {
  const market = createMarket(1, Date.now);
  const answers = new Map<unknown, (request: object) => { data: { content: { instrumentSet: { id: number } }[] }[] }>();
  const emit = jest.fn();
  const service = { market, answer: answers.set.bind(answers), socket: { connections: new Set([{ emit }]) } } as unknown as Service;
  answerInstrumentLists(service);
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
