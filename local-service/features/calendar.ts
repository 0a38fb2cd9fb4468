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

type Indicator = { name: string; country: string; currency: string; priority: CalendarEventPriority; hour: number; level: number };

const indicators: Indicator[] = [
  { name: 'Inflation', country: 'United Kingdom', currency: 'GBP', priority: 3, hour: 7, level: 2.4 },
  { name: 'Retail sales', country: 'United Kingdom', currency: 'GBP', priority: 2, hour: 7, level: 0.4 },
  { name: 'Unemployment', country: 'Germany', currency: 'EUR', priority: 2, hour: 8, level: 5.1 },
  { name: 'House prices', country: 'Sweden', currency: 'SEK', priority: 1, hour: 9, level: 1.2 },
  { name: 'Interest rate', country: 'United States', currency: 'USD', priority: 3, hour: 19, level: 3.75 },
  { name: 'Oil stocks', country: 'United States', currency: 'USD', priority: 1, hour: 15, level: 1.9 },
  { name: 'Bank holiday', country: 'Japan', currency: 'JPY', priority: 1, hour: 0, level: 0 },
];

const getHistory = (id: number) => {
  const random = createRandom(id + 1);
  const level = indicators[id]?.level ?? 0;
  const month = `${getToday().slice(0, 8)}01` as CalendarDate;
  return Array.from({ length: 36 }, (_, index) => ({
    id: index,
    date: `${addMonths(month, index - 36)}T00:00:00Z`,
    current_value: Number((level * (0.7 + random() * 0.6)).toFixed(1)),
  }));
};

/** The day and the indicator are in the id, so that one event can be found again. */
function createEvent(day: CalendarDate, index: number): EconomicCalendarEvent {
  const { name, country, currency, priority, hour, level } = indicators[index]!;
  const id = Number(day.replaceAll('-', '')) * 10 + index;
  const date = `${day}T${String(hour).padStart(2, '0')}:00:00Z`;
  const write = (value: number) => (level === 0 ? '' : `${value.toFixed(1)}%`);
  const [before, newest] = getHistory(index)
    .slice(-2)
    .map((release) => release.current_value) as [number, number];
  const isOut = Date.parse(date) < Date.now();
  return {
    id,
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
    current_value: isOut ? write(newest) : '',
    previous_value: write(isOut ? before : newest),
    estimated_value: write(level * 1.05),
    impactedInstruments: currency === 'GBP' ? ['ALDR_EQ', 'BRKL_EQ', 'MERI100'] : [],
  };
}

/** Nothing is published at weekends. */
function getEvents(day: CalendarDate): EconomicCalendarEvent[] {
  if (getWeekday(day) > 4) return [];
  const random = createRandom(Number(day.replaceAll('-', '')));
  const events = indicators.flatMap((_, index) => (random() < 0.6 ? [createEvent(day, index)] : []));
  return events.toSorted((a, b) => a.date.localeCompare(b.date));
}

export function answerCalendar(service: Service): void {
  service.answer(useGetCalendarEvents, ({ path }) => getEvents(readCalendarDate(path.date) ?? getToday()));
  service.answer(useGetEconomicEventIndicatorData, ({ query }) => getHistory(Number(query.get('indicator_id'))));
  service.answer(useGetCalendarEvent, ({ path }) => {
    const [, year, month, day, index] = /^(\d{4})(\d\d)(\d\d)(\d)$/.exec(path.eventId) ?? [];
    const date = readCalendarDate(`${year}-${month}-${day}`);
    if (!date || !indicators[Number(index)]) throw new Refusal(404, { code: 'CalendarEventNotFound' });
    return createEvent(date, Number(index));
  });

  service.answer(useGetCalendarEventsForInstrument, ({ query }): CalendarEvent[] => {
    const listing = getListing(query.get('ticker') ?? '');
    if (!listing || listing.type !== 'STOCK') return [];
    const exDate = addDays(getToday(), 21);
    const isPence = listing.currency === 'GBX';
    const release = createEvent(addDays(getToday(), 28), 0);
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
      {
        id: 1,
        type: 'DIVIDEND',
        date: exDate,
        nameLocalizationKey: 'CalendarEvent.name.dividend',
        currency: isPence ? 'GBP' : listing.currency,
        impactedInstruments: [listing.ticker],
        context: {
          exDate,
          payableDate: addDays(exDate, 22),
          grossAmount: Number(((isPence ? listing.price / 100 : listing.price) * 0.011).toFixed(2)),
        },
      },
    ];
  });
}
