import type { CalendarEventPriority, EconomicCalendarEvent } from '@/core/schemas/economicCalendar';
import { type CalendarDate, addDays, addMonths, getToday, getWeekday, readCalendarDate } from '@/core/util/calendarDate';
import {
  type CalendarEvent,
  useGetCalendarEvent,
  useGetCalendarEvents,
  useGetCalendarEventsForInstrument,
  useGetEconomicEventIndicatorData,
} from '@/features/instrument-page/calendarEvents';
import { getListing } from '../listings';
import { createRandom } from '../random';
import { Refusal, type Service } from '../service';
import { createFigures } from './companies';

type Indicator = { name: string; country: string; currency: string; priority: CalendarEventPriority; hour: number; level: number };

const countries = [
  ['United Kingdom', 'GBP', 7],
  ['Germany', 'EUR', 8],
  ['Sweden', 'SEK', 9],
  ['United States', 'USD', 13],
  ['Switzerland', 'CHF', 6],
  ['Canada', 'CAD', 14],
  ['Australia', 'AUD', 1],
] as const;
const figures = [
  ['Inflation', 3, 2.4],
  ['Retail sales', 2, 0.4],
  ['Unemployment', 2, 5.1],
  ['House prices', 1, 1.2],
  ['Interest rate', 3, 3.75],
  ['Exports', 1, 1.9],
  ['Factory orders', 1, 0.7],
] as const;
const indicators: Indicator[] = [
  ...countries.flatMap(([country, currency, hour]) =>
    figures.map(([name, priority, level]) => ({ name, country, currency, priority, hour, level })),
  ),
  { name: 'Bank holiday', country: 'Japan', currency: 'JPY', priority: 1, hour: 0, level: 0 },
];

/** Nothing is published at weekends, and each month has at least this many other days. */
const WORKDAYS = 20;
const isWorkday = (day: CalendarDate) => getWeekday(day) <= 4;
const getMonth = (day: CalendarDate) => `${day.slice(0, 8)}01` as CalendarDate;

/** Each figure comes once a month, on its own of the month's working days. */
function getReleaseDay(index: number, month: CalendarDate): CalendarDate {
  let left = (index * 7) % WORKDAYS;
  let day = month;
  while (!isWorkday(day) || left-- > 0) day = addDays(day, 1);
  return day;
}
const getMoment = (index: number, day: CalendarDate) => `${day}T${String(indicators[index]!.hour).padStart(2, '0')}:00:00Z`;

/** The same for each who asks. */
function getFigure(index: number, month: CalendarDate): number {
  const random = createRandom(1000 * Number(month.slice(0, 7).replace('-', '')) + index);
  return Number(((indicators[index]?.level ?? 0) * (0.7 + random() * 0.6)).toFixed(1));
}

/** What has been published in the last three years. */
const getHistory = (index: number) =>
  Array.from({ length: 37 }, (_, count) => addMonths(getMonth(getToday()), count - 36))
    .map((month, id) => ({ id, date: getMoment(index, getReleaseDay(index, month)), current_value: getFigure(index, month) }))
    .filter(({ date }) => Date.parse(date) <= Date.now());

/** The day and the indicator are in the id, so that one event can be found again. */
function createEvent(day: CalendarDate, index: number): EconomicCalendarEvent {
  const { name, country, currency, priority, level } = indicators[index]!;
  const date = getMoment(index, day);
  const write = (value: number) => (level === 0 ? '' : `${value.toFixed(1)}%`);
  const month = getMonth(day);
  const isOut = Date.parse(date) <= Date.now();
  return {
    id: Number(day.replaceAll('-', '')) * 100 + index,
    indicator_id: index,
    name,
    country_name: country,
    lang: 'en',
    currency,
    description:
      level === 0 ? '' : `${name} in ${country}, as its office for statistics counts it. A figure above the forecast moves prices.`,
    date,
    visible: 1,
    all_day: level === 0 ? 1 : 0,
    tentative: 0,
    has_chart: level !== 0,
    priority,
    type: 'ECONOMIC',
    current_value: isOut ? write(getFigure(index, month)) : '',
    // Of a month that isn't over nobody knows the next one's yet.
    previous_value:
      Date.parse(getMoment(index, getReleaseDay(index, addMonths(month, -1)))) <= Date.now()
        ? write(getFigure(index, addMonths(month, -1)))
        : '',
    estimated_value: write(level * 1.05),
    impactedInstruments: currency === 'GBP' ? ['ALDR_EQ', 'BRKL_EQ', 'MERI100'] : [],
  };
}

const getEvents = (day: CalendarDate): EconomicCalendarEvent[] =>
  indicators
    .flatMap((_, index) => (getReleaseDay(index, getMonth(day)) === day ? [createEvent(day, index)] : []))
    .toSorted((a, b) => a.date.localeCompare(b.date));

export function answerCalendar(service: Service): void {
  service.answerInWords(useGetCalendarEvents, ({ path }) => getEvents(readCalendarDate(path.date) ?? getToday()));
  service.answer(useGetEconomicEventIndicatorData, ({ query }) => getHistory(Number(query.get('indicator_id'))));
  service.answerInWords(useGetCalendarEvent, ({ path }) => {
    const [, year, month, day, index] = /^(\d{4})(\d\d)(\d\d)(\d\d)$/.exec(path.eventId) ?? [];
    const date = readCalendarDate(`${year}-${month}-${day}`);
    if (!date || !indicators[Number(index)]) throw new Refusal(404, { code: 'CalendarEventNotFound' });
    return createEvent(date, Number(index));
  });

  service.answerInWords(useGetCalendarEventsForInstrument, ({ query }): CalendarEvent[] => {
    const listing = getListing(query.get('ticker') ?? '');
    if (!listing || listing.type !== 'STOCK') return [];
    const month = getMonth(getToday());
    // In the last month of each quarter: the first that is still to be paid.
    const exDate = [-1, 0, 1, 2]
      .map((count) => addMonths(month, count))
      .filter((each) => Number(each.slice(5, 7)) % 3 === 0)
      .map((each) => getReleaseDay(2, each))
      .find((day) => addDays(day, 22) >= getToday())!;
    const dividend: CalendarEvent = {
      id: 1,
      type: 'DIVIDEND',
      date: exDate,
      nameLocalizationKey: 'CalendarEvent.name.dividend',
      currency: listing.currency === 'GBX' ? 'GBP' : listing.currency,
      impactedInstruments: [listing.ticker],
      context: { exDate, payableDate: addDays(exDate, 22), grossAmount: Number((createFigures(listing).dividend / 4).toFixed(4)) },
    };
    // British inflation, when it comes next.
    const next = [month, addMonths(month, 1)].map((each) => getReleaseDay(0, each)).find((day) => day > getToday())!;
    const release = createEvent(next, 0);
    return [
      {
        id: release.id,
        type: 'ECONOMIC',
        date: release.date,
        name: release.name,
        description: release.description,
        currency: release.currency,
        impactedInstruments: [listing.ticker, 'MERI100'],
        context: {
          countryName: release.country_name,
          priority: release.priority,
          allDay: 0,
          tentative: 0,
          currentValue: '',
          previousValue: release.previous_value ?? '',
          estimatedValue: release.estimated_value ?? '',
          indicatorId: release.indicator_id,
          hasChart: true,
        },
      },
      ...(exDate < (listing.ipoTime ?? '') ? [] : [dividend]),
    ];
  });
}
