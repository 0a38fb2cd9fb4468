import { ExchangesResponseSchema } from '@/core/schemas/exchanges';
import { exchangesSlice, getExchange } from './exchangesSlice';
import type { Instrument } from './instrument';
import { getMarketShortName } from './marketNames';
import { extractMarketStatusForExchange, getIsMarketClosedForInstrument, getOpenTimeForClosedExchangeByInstrument } from './marketStatus';
import { type WorkingScheduleOpenCloseInfo, getExchangeTradingHoursDistribution } from './tradingHours';
import { type WorkingSchedule, WorkingScheduleSchema, workingSchedulesWsClient } from './workingSchedules';

const { setExchanges, updateExchangeWorkingSchedule } = exchangesSlice.actions;
const answer = {
  version: 1,
  items: [
    {
      enabled: true,
      localizationKey: 'exchange.x',
      readableCaption: 'X',
      type: 'EQUITY' as const,
      workingSchedules: [
        { id: 10, countryCode: 'GB' },
        { id: 11, countryCode: 'GB', extendedHours: true },
      ],
    },
  ],
};
const after = (...actions: { type: string }[]) => ({ exchanges: actions.reduce(exchangesSlice.reducer, exchangesSlice.getInitialState()) });
const tell = (...schedules: Partial<WorkingSchedule>[]) =>
  updateExchangeWorkingSchedule(schedules.map((schedule) => WorkingScheduleSchema.parse(schedule)));

test('a market’s status holds, whichever of the list and the messages came first', () => {
  const open = tell({ id: 11, status: 'OPEN' });
  const getStatuses = (state: ReturnType<typeof after>) => [10, 11].map((id) => getExchange(state, id)?.status);
  expect(getStatuses(after(setExchanges(answer), open))).toEqual(['CLOSED', 'OPEN']);
  expect(getStatuses(after(open, setExchanges(answer), setExchanges(answer)))).toEqual(['CLOSED', 'OPEN']);
  expect(getStatuses(after(open, setExchanges(answer), tell({ id: 11 })))).toEqual(['CLOSED', 'CLOSED']);
  const closed = after(setExchanges(answer), tell({ id: 10, nextWorking: '2026-03-02T08:00:00Z' }), tell({ id: 10 }));
  expect(getOpenTimeForClosedExchangeByInstrument(closed, { exchangeId: 10 } as Instrument)).toBeUndefined();
  expect(after(setExchanges(answer)).exchanges.countryCodesByExchangeKey).toEqual({ 'exchange.x': ['GB'] });
});

test('a market of a newer kind costs the others nothing', () => {
  const newer = { ...answer.items[0], type: 'NEWER' };
  expect(ExchangesResponseSchema.parse({ version: 1, items: [newer, ...answer.items] })).toEqual(answer);
  const told = [
    { id: 10, status: 'NEWER' },
    { id: 11, status: 'OPEN' },
  ];
  expect(workingSchedulesWsClient.events.incoming['working-schedule-sync'].schema.parse(told)).toEqual([{ id: 11, status: 'OPEN' }]);
});

test('outside the regular hours a market is open to who has their prices', () => {
  const read = (status: WorkingSchedule['status'], extendedHours: boolean, isEnabled: boolean) =>
    extractMarketStatusForExchange({ status, extendedHours }, isEnabled);
  expect([
    read('PRE_MARKET', true, true),
    read('PRE_MARKET', true, false),
    read('PRE_MARKET', false, true),
    read('OPEN', false, false),
  ]).toEqual(['PRE_MARKET', 'CLOSED', 'CLOSED', 'OPEN']);
  const nextWorking = '2026-03-02T08:00:00Z';
  const state = after(setExchanges(answer), tell({ id: 10, status: 'CLOSED', nextWorking }, { id: 11, status: 'OVERNIGHT', nextWorking }));
  const instruments = [10, 11, 99].map((exchangeId) => ({ exchangeId }) as Instrument);
  expect(instruments.map((instrument) => getIsMarketClosedForInstrument(state, instrument))).toEqual([true, false, true]);
  expect(instruments.map((instrument) => getOpenTimeForClosedExchangeByInstrument(state, instrument))).toEqual([
    Date.parse(nextWorking),
    undefined,
    undefined,
  ]);
});

test.each([
  [{ 'x.short.EQUITY': 'a', 'x.short': 'b', x: 'c' }, 'a'],
  [{ 'x.short': 'b', x: 'c' }, 'b'],
  [{}, 'Caption'],
])('the short name of a market with the texts %j', (texts: Record<string, string>, name) => {
  const translate = (keys: readonly string[]) => keys.map((key) => texts[key]).find(Boolean);
  const exchange = { localizationKey: 'x', readableCaption: 'Caption', type: 'EQUITY' as const };
  expect(getMarketShortName(exchange, translate as never)).toBe(name);
});

/** In the device's time. */
const at = (day: number, hour: number) => new Date(2026, 2, day, hour);
const share = (from: number, to: number, ...sessions: [start: Date, end: Date][]): WorkingScheduleOpenCloseInfo => ({
  from: at(from, 0),
  to: at(to, 0),
  sessions: sessions.map(([start, end]) => ({ start, end, type: 'OPEN' })),
});

test.each<[string, WorkingScheduleOpenCloseInfo, string[]]>([
  ['a day', share(2, 3, [at(2, 9), at(2, 17)]), ['2: 540-1020']],
  ['from evening to morning', share(2, 5, [at(2, 22), at(4, 6)]), ['2: 1320-1439~', '3: ~0-1439~', '4: ~0-360']],
  ['around the clock', share(2, 4, [at(2, 22), at(3, 22)], [at(3, 22), at(4, 22)]), ['2: 1320-1439~', '3: ~0-1439~']],
  ['until midnight', share(2, 4, [at(2, 16), at(3, 0)]), ['2: 960-1439', '3:']],
  ['what began before', share(3, 4, [at(1, 9), at(1, 17)], [at(2, 22), at(3, 6)]), ['3: ~0-360']],
  // The clocks go forward on the 8th.
  ['days without trading', share(7, 10, [at(9, 9), at(9, 17)]), ['7:', '8:', '9: 540-1020']],
])('trading hours: %s', (_, info, expected) => {
  const days = getExchangeTradingHoursDistribution(info).map(({ date, sessions }) =>
    [
      `${date.getDate()}:`,
      ...sessions.map(({ start, end }) => `${start.isNatural ? '' : '~'}${start.minutes}-${end.minutes}${end.isNatural ? '' : '~'}`),
    ].join(' '),
  );
  expect(days).toEqual(expected);
});
