/*
 * Turns calendar events into the names, colours, dates and times that the screens show. Two shapes
 * of event pass through: one with its economic fields nested in `context`, and a flat one with
 * snake_case fields. Dates are read as a moment or as a plain day first, and NaN goes to the
 * formatter where that gives nothing. The last function tells whether a missing figure is worth
 * another read.
 */
import { DateFormatters } from '@/core/l10n/dateFormatters';
import { localisationStore } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import type { Translate } from '@/core/l10n/translate';
import type { CalendarEventPriority, EconomicCalendarEvent } from '@/core/schemas/economicCalendar';
import type { ColorName } from '@/core/ui/palettes';
import { type CalendarDate, addDays, addMonths, getToday, readCalendarDate, readMoment } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { Dash } from '@/core/util/symbols';
import { Time } from '@/core/util/time';
import type { CalendarEvent, EconomicEvent } from '../calendarEvents';

/**
 * Both getters below read this with `?.`, so a number that is no key gives undefined.
 */
const priorities: Record<CalendarEventPriority, { name: 'low' | 'medium' | 'high'; color: ColorName }> = {
  1: { name: 'low', color: 'warning' },
  2: { name: 'medium', color: 'amber' },
  3: { name: 'high', color: 'negative' },
};

export const getEconomicCalendarEventPriorityMappedToString = (priority: CalendarEventPriority) => priorities[priority]?.name;
export const getEconomicCalendarEventPriorityColorName = (priority: CalendarEventPriority): ColorName | undefined =>
  priorities[priority]?.color;

/** The service sends "3.1%" or "215K" to everybody. What is no figure stays as it is. */
export function writeFigure(text: string | null | undefined, languageCode: string): string | undefined {
  // "-0.25%" gives "-0.25" and "%", "215K" gives "215" and "K". "1,200" and null don't match, and
  // the empty array then leaves `figure` undefined.
  const [, figure, unit = ''] = /^(-?\d+(?:\.\d+)?)(%|[KMBT])?$/.exec(text ?? '') ?? [];
  if (figure === undefined) return text ?? undefined;
  const { number, percent } = NumberFormatters.localised;
  // As many decimals as were sent: "3.10%" keeps its two, "215K" has none.
  const decimals = figure.split('.')[1]?.length ?? 0;
  // A percentage is formatted from its fraction, "3.1%" from 0.031. Other units go back behind the
  // number unchanged.
  return unit === '%'
    ? percent['const-precision'](languageCode, decimals)(Number(figure) / 100)
    : `${number['const-precision'](languageCode, decimals)(Number(figure))}${unit}`;
}

export const calendarEventKeyExtractor = ({ type, id }: Pick<CalendarEvent, 'type' | 'id'>): string => `${type}-${id}`;

/** What has no time of day is a day, the same one in every time zone. */
export function getCalendarEventDate(event: CalendarEvent): Date | CalendarDate | undefined {
  const isMoment = event.type === 'ECONOMIC' && !event.context.allDay;
  return isMoment ? readMoment(event.date) : readCalendarDate(event.date);
}

export const getLegacyEventDate = ({ date, all_day }: EconomicCalendarEvent) => (all_day ? readCalendarDate(date) : readMoment(date));

/**
 * All day is checked before tentative here, and a tentative event shows its day without a time.
 */
export function formatEconomicCalendarEventDate(event: EconomicEvent, languageCode: string, translate: Translate): string {
  const date = getCalendarEventDate(event) ?? NaN;
  const day = DateFormatters.localised['1 Jan'](languageCode)(date);
  if (event.context.allDay) return `${day}, ${translate('ECalendarEvent.date.allDay')}`;
  return event.context.tentative ? day : `${day}, ${DateFormatters.localised['00:00'](languageCode)(date)}`;
}

/**
 * Tentative comes first here, so an event that is also all day gets an empty text. The language is
 * read from the store at the moment of the call.
 */
function formatTime(date: string, isAllDay: boolean, isTentative: boolean, translate: Translate): string {
  if (isTentative) return '';
  if (isAllDay) return translate('ECalendarEvent.date.allDay');
  return DateFormatters.localised['00:00'](localisationStore.getState().currentTranslationLanguageCode)(readMoment(date) ?? NaN);
}

export const formatEconomicCalendarEventTime = ({ date, context }: EconomicEvent, translate: Translate): string =>
  formatTime(date, !!context.allDay, !!context.tentative, translate);

export const formatLegacyEconomicCalendarEventTime = (event: EconomicCalendarEvent, translate: Translate): string =>
  formatTime(event.date, !!event.all_day, !!event.tentative, translate);

export const getEconomicCalendarEventTitleText = ({ type, description, country_name, name }: EconomicCalendarEvent): string =>
  (type === 'IPO' && description) || `${country_name} - ${name}`;

/**
 * Empty texts fall through as well: a key that translates to nothing gives way to the name, and an
 * empty name to the dash.
 */
export const getCalendarEventName = ({ name, nameLocalizationKey }: CalendarEvent, translate: Translate): string =>
  (nameLocalizationKey && translate(nameLocalizationKey)) || name || Dash;

export const getEconomicCalendarMinimumDate = (): CalendarDate => '2011-01-01';

/** The last day of the next month. */
export const getCalendarMaximumDate = (): CalendarDate => addDays(addMonths(`${getToday().slice(0, 8)}01` as CalendarDate, 2), -1);

/** Some figures come a little after their time; a speech has none at all. */
const RELEASE_TIME = 10 * Time.MINUTE;

/** Whether it may have been published since the event was last read. */
export function isFigureDue(date: string, figure: string | null | undefined, lastRead = 0): boolean {
  // For a figure due at 12:00, a read at 12:04 still leaves it due, but one at 12:10 or later
  // doesn't. Without an earlier read it is due from 12:00 on. An unreadable date becomes NaN,
  // which fails both comparisons.
  const due = readMoment(date)?.getTime() ?? NaN;
  return !figure && due <= ServerTime.now() && lastRead < due + RELEASE_TIME;
}
