import { type CalendarDate, type Moment, toCalendarDate } from '@/core/util/calendarDate';
import { getLocaleFromLanguageCode } from './locales';
import { localisationStore } from './localisationStore';
import { remember } from './remember';

/** A moment is shown in the customer's time zone, a calendar date as it is written. Without a date the text is empty. */
export type FormatDate = (date: Moment | CalendarDate) => string;

export type DateFormatOptions = Pick<
  Intl.DateTimeFormatOptions,
  'weekday' | 'day' | 'month' | 'year' | 'hour' | 'minute' | 'second' | 'timeZone'
>;

const numericDate = { day: '2-digit', month: '2-digit', year: 'numeric' } as const;
const shortDate = { day: 'numeric', month: 'short' } as const;
const time = { hour: '2-digit', minute: '2-digit' } as const;

/** The service names these too. */
export const datePresets = {
  'Thu, 01 Jan 1970': { weekday: 'short', day: '2-digit', month: 'short', year: 'numeric' },
  '1 Jan': shortDate,
  '01/01/1970': numericDate,
  '1 Jan 1970': { ...shortDate, year: 'numeric' },
  '1 January 1970': { day: 'numeric', month: 'long', year: 'numeric' },
  '1 Jan, 00:00': { ...shortDate, ...time },
  '01/01/1970, 00:00': { ...numericDate, ...time },
  '1 Jan 1970, 00:00': { ...shortDate, year: 'numeric', ...time },
  '00:00': time,
  '00:00:00': { ...time, second: '2-digit' },
} satisfies Record<string, DateFormatOptions>;

export type DatePreset = keyof typeof datePresets;

/** Kept by what the options say, since callers write them anew each time. */
const getFormat = remember((languageCode: string, options: string, timeZone: string | undefined): FormatDate => {
  const create = (zone: string | undefined) =>
    new Intl.DateTimeFormat(getLocaleFromLanguageCode(languageCode), { timeZone: zone, hourCycle: 'h23', ...JSON.parse(options) }).format;
  const formatMoment = create(timeZone);
  let formatCalendarDate: typeof formatMoment | undefined;
  return (date) => {
    const isCalendarDate = typeof date === 'string';
    const moment = isCalendarDate ? Date.parse(date) : Number(date);
    if (Number.isNaN(moment)) return '';
    return isCalendarDate ? (formatCalendarDate ??= create('UTC'))(moment) : formatMoment(moment);
  };
});

const getCustomFormat = (languageCode: string, options: DateFormatOptions): FormatDate =>
  getFormat(languageCode, JSON.stringify(options), localisationStore.getState().timeZone);

function createPreset(preset: DatePreset) {
  const options = JSON.stringify(datePresets[preset]);
  return [preset, (languageCode: string) => getFormat(languageCode, options, localisationStore.getState().timeZone)] as const;
}

type Presets = Record<DatePreset, (languageCode: string, isMarketTime?: boolean) => FormatDate>;

export const DateFormatters = {
  /** By what they show for the start of 1970. Each takes the translation language. */
  localised: {
    ...(Object.fromEntries((Object.keys(datePresets) as DatePreset[]).map(createPreset)) as Presets),
    custom: (languageCode: string, options: DateFormatOptions): { format: FormatDate } => ({
      format: getCustomFormat(languageCode, options),
    }),
  },
  universal: { '1970-01-01': toCalendarDate },
};

/** 0 is Monday. */
export function formatWeekDay(languageCode: string, index: number, style: 'long' | 'short' = 'long'): string {
  const monday = Date.UTC(2024, 0, 1);
  return getCustomFormat(languageCode, { weekday: style, timeZone: 'UTC' })(new Date(monday).setUTCDate(1 + index));
}

/** For all dates from now on; components that show one follow. */
export function setDateFormattersTimeZone(timeZone: string): void {
  localisationStore.setState({ timeZone });
}
