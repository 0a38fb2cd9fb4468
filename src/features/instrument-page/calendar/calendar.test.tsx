/*
 * Tests the calendar from its text and date helpers up to the rendered list, section and details.
 * The tests share one session, whose service can be told what to answer for a path. Those that
 * render the list first set the chosen day in the store, wait until that day's group is filled,
 * and then compare the screen with the store.
 */
import { act, screen, waitFor } from '@testing-library/react';
import { refetchAll } from '@/core/api/queryCache';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { localisationStore } from '@/core/l10n/localisationStore';
import { translate } from '@/core/l10n/translate';
import { addDays, getToday } from '@/core/util/calendarDate';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { press, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { type CalendarEvent, type EconomicEvent, useGetCalendarEvents, useGetCalendarEventsForInstrument } from '../calendarEvents';
import { instrumentPage } from '../registerInstrumentPage';
import { CalendarEventDetailsScreenContent } from './CalendarEventDetailsScreenContent';
import {
  formatEconomicCalendarEventDate,
  formatEconomicCalendarEventTime,
  getCalendarMaximumDate,
  writeFigure,
} from './calendarEventTexts';
import { CalendarEventValues } from './CalendarEventValues';
import { getIndicatorPoints } from './EconomicCalendarEventChartContainer';
import { EconomicCalendarEventList } from './EconomicCalendarEventList';
import { type EconomicCalendarRoot, economicCalendarEventsSlice } from './economicCalendarEventsSlice';
import { InstrumentCalendarEventsSection } from './InstrumentCalendarEventsSection';

const session = setUpSession({ features: [instrumentPage, instruments] });
// The tests look for English texts, so the language is fixed before the first one runs.
beforeAll(() => localisationStore.setState({ currentTranslationLanguageCode: 'en' }));

const { global, group } = economicCalendarEventsSlice.actions;

/**
 * The given context is spread last, so a test names only the fields it cares about. `createEvent({
 * tentative: 1 })` differs from the base in that one field.
 */
const createEvent = (context: Partial<EconomicEvent['context']>): EconomicEvent => ({
  id: 5,
  type: 'ECONOMIC',
  date: '2026-12-23T07:00:00Z',
  impactedInstruments: [],
  context: {
    countryName: 'Sweden',
    priority: 1,
    allDay: 0,
    tentative: 0,
    currentValue: '',
    previousValue: '2%',
    estimatedValue: '',
    indicatorId: 1,
    hasChart: false,
    ...context,
  },
});

// The first row has both flags, and they win in different places: the date still says 'All day',
// while the time is empty.
test.each([
  [{ allDay: 1, tentative: 1 }, '23 Dec, All day', ''],
  [{ tentative: 1 }, '23 Dec', ''],
  [{ allDay: 1 }, '23 Dec, All day', 'All day'],
])('an event that is %j has the date "%s" and the time "%s"', (context, date, time) => {
  const event = createEvent(context);
  // Compared as a pair, so a failure shows both texts at once.
  expect([formatEconomicCalendarEventDate(event, 'en', translate), formatEconomicCalendarEventTime(event, translate)]).toEqual([
    date,
    time,
  ]);
});

// German swaps the decimal and thousands signs and puts a no-break space before the percent sign.
// The final zero of 3.10 is kept. A range isn't a single number and stays as it was.
test.each([
  ['3.10%', '3,10\u00A0%'],
  ['-1250.5K', '-1.250,5K'],
  ['0.1-0.2%', '0.1-0.2%'],
])('the figure "%s" of an event is "%s" in German', (text, expected) => expect(writeFigure(text, 'de')).toBe(expected));

test('the calendar ends with the next month, also on the last day of a long one', () => {
  // Months count from 0, so this is 31 January. Adding a month to that date naively would overflow
  // into March, as there is no 31 February. The listed functions stay real so that asynchronous
  // work can go on.
  jest.useFakeTimers({ now: new Date(2027, 0, 31, 12), doNotFake: ['setTimeout', 'queueMicrotask', 'nextTick'] });
  expect(getCalendarMaximumDate()).toBe('2027-02-28');
  jest.useRealTimers();
});

test('an event of an unknown kind leaves the others', () => {
  const response = useGetCalendarEventsForInstrument.endpoint.route.response!;
  // Two entries go in and one comes out: the unknown type is dropped without failing the whole
  // answer.
  expect(response.parse([{ id: 1, type: 'IPO' }, createEvent({})])).toHaveLength(1);
});

test('a share pays a quarter of its yearly yield on a fixed day, and nothing before it is listed', async () => {
  const findDividend = async (ticker: string) => {
    const events = await useGetCalendarEventsForInstrument.execute({ path: { languageCode: 'en' }, query: { ticker } });
    // Gives false for a failed answer and undefined for a missing dividend, so the two can be told
    // apart.
    return events.ok && events.data.find(({ type }) => type === 'DIVIDEND');
  };
  // 0.69 % of £7.365 in a year.
  const context = { exDate: expect.stringMatching(/-(03|06|09|12)-/), grossAmount: expect.closeTo(0.0127, 3) };
  // 7.365 × 0.0069 is about 0.0508 a year, and a quarter of that is 0.0127. Three digits of
  // closeness allow a difference below 0.0005. The pattern accepts ex-dates in March, June,
  // September and December only.
  expect(await findDividend('DUNE_EQ')).toMatchObject({ context });
  // Listed in six days: only around a quarter's end would one have come before.
  const first = await findDividend('PLMR_EQ');
  // Having no dividend at all passes too. Only one dated before the listing fails.
  expect(!!first && first.date < getInstrument('PLMR_EQ')!.ipoTime!).toBe(false);
});

test('a tiny dividend is not nothing', () => {
  // Rounded to pence, 0.004 would read as £0.00, so the row is expected to say that it is less
  // than a penny.
  const context = { exDate: '2027-01-14', payableDate: '2027-02-05', grossAmount: 0.004 };
  renderInApp(
    <CalendarEventValues event={{ id: 1, type: 'DIVIDEND', date: '2027-01-14', currency: 'GBP', impactedInstruments: [], context }} />,
  );
  // `getByText` throws if a text is missing or found twice, so a failure names the text in
  // question.
  expect(['14 Jan 2027', '<£0.01', '5 Feb 2027'].every((text) => screen.getByText(text))).toBe(true);
});

test('an instrument’s page leads to all that is to come, a dividend that is still to be paid included', async () => {
  // Days are counted from today, so the test doesn't age. The id is part of the name, by which the
  // order is read later.
  const createDividend = (id: number, exDay: number, payableDay: number): CalendarEvent => {
    const [exDate, payableDate] = [addDays(getToday(), exDay), addDays(getToday(), payableDay)];
    const context = { exDate, payableDate, grossAmount: 1 };
    return { id, type: 'DIVIDEND', date: exDate, name: `Dividend ${id}`, currency: 'GBP', impactedInstruments: [], context };
  };
  // The first was paid 8 days ago and is left out. The fifth is past its ex-date, so its payment
  // in 19 days counts. The others count by ex-date, in 60, 30 and 1 days. That makes the order 4,
  // 5, 3, 2.
  const body = [
    createDividend(1, -30, -8),
    createDividend(2, 60, 80),
    createDividend(3, 30, 50),
    createDividend(4, 1, 20),
    createDividend(5, -3, 19),
  ];
  await session.service.control('answer', { path: '/rest/calendar-events/v2/by-instrument', status: 200, body });
  renderInApp(<InstrumentCalendarEventsSection instrument={getInstrument('ALDR_EQ')!} />);
  // Takes the last character of each name, so the ids must have one digit.
  const read = () => screen.getAllByText(/^Dividend \d/).map(({ textContent }) => textContent?.at(-1));
  await screen.findByText('Dividend 5');
  // Three are shown at first; the one furthest away appears after the press.
  expect(read()).toEqual(['4', '5', '3']);
  await press(screen.getByText('See all'));
  expect(read()).toEqual(['4', '5', '3', '2']);
});

test('a history is drawn in order, without gaps, up to the event', () => {
  const history = [
    { id: 1, date: '2026-03-01', current_value: 3 },
    { id: 2, date: '2026-01-01', current_value: 1 },
    { id: 3, date: '2026-02-01', current_value: null },
    { id: 4, date: null, current_value: 7 },
    { id: 5, date: '2027-01-01', current_value: 9 },
  ];
  // The entry without a value, the one without a date and the one after the event are dropped. The
  // remaining two are sorted by date, January before March, which gives 1 and then 3.
  expect(getIndicatorPoints(history, '2026-12-23T07:00:00Z').map(({ close }) => close)).toEqual([1, 3]);
});

/**
 * Must equal the group id that the list builds for 22 December 2026, or `readDay` finds nothing.
 */
const DAY = 'date-2026-12-22';
const readDay = () =>
  getReduxState(({ economicCalendarEvents }: EconomicCalendarRoot) =>
    economicCalendarEventsSlice.selectors.selectEntities(economicCalendarEvents, DAY),
  );

test('the list shows the chosen day, and what passes the filters', async () => {
  const day = new Date(2026, 11, 22).getTime();
  act(() => dispatch(global.setSelectedDateTimestamp(day)));
  renderInApp(<EconomicCalendarEventList />);
  await waitFor(() => expect(readDay()?.length).toBeGreaterThan(0));
  // Each row has the word 'Forecast' once, so counting it counts the rows.
  expect(await screen.findAllByText('Forecast')).toHaveLength(readDay()!.length);
  // Relies on the day having no event in this currency. The list then has events but shows none,
  // which brings up the button for clearing the filters.
  act(() => dispatch(global.setCurrencyFilters(['NZD'])));
  expect(await screen.findByText('Nothing found with these filters.')).toBeTruthy();
  await pressButton('Clear filters');
  expect(await screen.findAllByText('Forecast')).toHaveLength(readDay()!.length);
});

test('a day without events leads to the next one that has some', async () => {
  // 26 December 2026, a day without events, so the button offers the next ones instead of clearing
  // filters.
  const saturday = new Date(2026, 11, 26).getTime();
  act(() => dispatch(global.setSelectedDateTimestamp(saturday)));
  renderInApp(<EconomicCalendarEventList />);
  await pressButton('Show the next events');
  expect((await screen.findAllByText('Forecast')).length).toBeGreaterThan(0);
});

test('a day that was read before one of its figures was due is read anew, and keeps its list meanwhile', async () => {
  act(() => dispatch(global.setSelectedDateTimestamp(new Date(2026, 11, 22).getTime())));
  renderInApp(<EconomicCalendarEventList />);
  await waitFor(() => expect(readDay()?.length).toBeGreaterThan(0));
  const published = readDay()!;
  // A copy of the first event without its figure and dated now, stored under the same id. It takes
  // the place of the published one until a fetch succeeds.
  const awaited = { ...published[0]!, current_value: '', date: new Date().toISOString() };
  act(() => dispatch(group.addOne(DAY, awaited)));
  const path = '/ecalendar/events';
  await session.service.control('answer', { path, status: 500, body: {} });
  // The spy still makes the real call. It shows when the request was sent and gives access to its
  // promise.
  const read = jest.spyOn(useGetCalendarEvents, 'execute');
  act(() => dispatch(group.fetch(DAY)));
  await waitFor(() => expect(read).toHaveBeenCalled());
  // Waits for the failed request to end. Without this, the next lines could pass simply because
  // nothing had happened yet.
  await act(() => read.mock.results[0]!.value);
  // A failed renewal leaves the loaded list in place and doesn't replace it with the retry.
  expect(readDay()![0]).toEqual(awaited);
  expect(screen.queryByText('Try again')).toBeNull();
  // Given no status, the path answers as usual again, and the published events return.
  await session.service.control('answer', { path });
  act(() => dispatch(group.fetch(DAY)));
  await waitFor(() => expect(readDay()).toEqual(published));
  read.mockRestore();
});

test('who comes back to the list, or to one event, finds what was published meanwhile', async () => {
  act(() => dispatch(global.setSelectedDateTimestamp(new Date(2026, 11, 22).getTime())));
  const { unmount } = renderInApp(<EconomicCalendarEventList />);
  await waitFor(() => expect(readDay()?.length).toBeGreaterThan(0));
  const published = readDay()!;
  // Puts a wrong figure in the store, so that only a new read can bring the published one back.
  act(() => dispatch(group.addOne(DAY, { ...published[0]!, current_value: 'not yet' })));
  act(() => refetchAll());
  await waitFor(() => expect(readDay()).toEqual(published));
  // The list is removed first, because its rows contain the same words that are looked for in the
  // details.
  unmount();

  const event = published[0]!;
  const title = `${event.country_name} - ${event.name}`;
  renderInApp(<CalendarEventDetailsScreenContent eventId={event.id} sourceUI="push" instrumentScreenMode="trading" />);
  expect(await screen.findByText(title)).toBeTruthy();
  expect(['Actual', 'Forecast', 'Previous'].every((text) => screen.getByText(text))).toBe(true);
  // A single event has a group of its own, keyed by its id as text and not by a date.
  act(() => dispatch(group.addOne(String(event.id), { ...event, name: 'In another language' })));
  // Makes sure that the changed name has reached the screen. Otherwise the last line could find
  // the old title without any new read.
  expect(screen.queryByText(title)).toBeNull();
  act(() => refetchAll());
  expect(await screen.findByText(title)).toBeTruthy();
});
