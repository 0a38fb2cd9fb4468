import type { ExchangeResponse } from '@/core/schemas/exchanges';
import { Time } from '@/core/util/time';

export type SessionType = 'PRE_MARKET' | 'OPEN' | 'AFTER_HOURS' | 'OVERNIGHT';
export type TradingSession = { start: number; end: number; type: SessionType };
/** What goes on at a moment, from when to when. */
export type Phase = { type: SessionType | 'CLOSED'; start: number; end: number };

type Timetable = {
  timeZone: string;
  /** Hours of the local day; below 0, of the evening before. */
  hours: readonly [opens: number, closes: number];
  /** "MM-DD". */
  holidays?: readonly string[];
  isOpenAtWeekends?: boolean;
  /** Closed from yesterday to tomorrow, whenever that is. */
  isClosedNow?: boolean;
};

type Exchange = Pick<ExchangeResponse, 'localizationKey' | 'readableCaption' | 'type'> &
  Timetable & {
    id: number;
    /** The schedule of what is also traded outside the regular hours. */
    extendedId?: number;
    countryCode: string | null;
  };

const exchange = (id: number, name: string, countryCode: string | null, timetable: Timetable, rest: Partial<Exchange> = {}): Exchange => ({
  id,
  localizationKey: `exchange.${name.toLowerCase().replaceAll(' ', '-')}`,
  readableCaption: name,
  type: 'EQUITY',
  countryCode,
  ...timetable,
  ...rest,
});

const always: Timetable = { timeZone: 'UTC', hours: [0, 24], isOpenAtWeekends: true };
/** Tests and journeys don't know what time it is. Only the hall that is always closed keeps its hours. */
const areOpenAtAllHours = process.env.MARKETS === 'open';
const christmas = ['01-01', '12-25', '12-26'];

const exchanges = [
  exchange(10, 'Meridian', 'GB', always),
  exchange(20, 'London', 'GB', { timeZone: 'Europe/London', hours: [8, 16.5], holidays: christmas }),
  exchange(
    30,
    'New York',
    'US',
    { timeZone: 'America/New_York', hours: [9.5, 16], holidays: ['01-01', '07-04', '12-25'] },
    { extendedId: 31 },
  ),
  exchange(40, 'Frankfurt', 'DE', { timeZone: 'Europe/Berlin', hours: [9, 17.5], holidays: ['05-01', ...christmas] }),
  exchange(50, 'Zurich', 'CH', { timeZone: 'Europe/Zurich', hours: [9, 17.5], holidays: ['05-01', '08-01', ...christmas] }),
  exchange(60, 'Stockholm', 'SE', { timeZone: 'Europe/Stockholm', hours: [9, 17.5], holidays: ['06-06', ...christmas] }),
  exchange(70, 'Lantern Hall', 'GB', { timeZone: 'Europe/London', hours: [8, 16.5], isClosedNow: true }),
  exchange(110, 'Meridian CFD', null, always, { type: 'CFD' }),
  exchange(120, 'Currencies', null, { timeZone: 'UTC', hours: [-2, 22], holidays: christmas }, { type: 'CFD' }),
  exchange(130, 'Indices and commodities', null, { timeZone: 'America/Chicago', hours: [-7, 16], holidays: christmas }, { type: 'CFD' }),
  exchange(210, 'Crypto', null, always, { type: 'CRYPTO' }),
];

export const exchangesResponse = {
  version: 1,
  items: exchanges.map(({ localizationKey, readableCaption, type, id, extendedId, countryCode }): ExchangeResponse => ({
    enabled: true,
    localizationKey,
    readableCaption,
    type,
    workingSchedules: [{ id, countryCode }, ...(extendedId ? [{ id: extendedId, countryCode, extendedHours: true }] : [])],
  })),
};

const formats = new Map<string, Intl.DateTimeFormat>();

/** From UTC to the local time of that day's noon, in milliseconds. */
function getOffset(timeZone: string, day: number): number {
  let format = formats.get(timeZone);
  if (!format) formats.set(timeZone, (format = new Intl.DateTimeFormat('en-US', { timeZone, timeZoneName: 'longOffset' })));
  const text = format.format((day + 0.5) * Time.DAY);
  const [, sign = '+', hours = 0, minutes = 0] = /GMT([+-])(\d\d):(\d\d)/.exec(text) ?? [];
  return Number(`${sign}1`) * (Number(hours) * Time.HOUR + Number(minutes) * Time.MINUTE);
}

/** The start of that moment's day there. */
export function getMidnight(timeZone: string, time: number): number {
  const day = Math.floor((time + getOffset(timeZone, Math.floor(time / Time.DAY))) / Time.DAY);
  // As it is at midnight: on some days the clocks change before noon.
  return day * Time.DAY - getOffset(timeZone, day - 0.5);
}

/** The timetables, as they stand at a service's start. */
export function createSchedules(startedAt: number) {
  const today = Math.floor(startedAt / Time.DAY);
  const days = new Map<string, readonly TradingSession[]>();

  /** The sessions that belong to a local day, counted from 1970; those before and after the regular one on extended schedules. */
  function getDay(scheduleId: number, day: number): readonly TradingSession[] {
    const key = `${scheduleId} ${day}`;
    let sessions = days.get(key);
    if (!sessions) days.set(key, (sessions = createDay(scheduleId, day)));
    return sessions;
  }

  function createDay(scheduleId: number, day: number): TradingSession[] {
    const found = exchanges.find(({ id, extendedId }) => id === scheduleId || extendedId === scheduleId);
    if (!found) throw new Error(`There is no schedule ${scheduleId}`);
    const timetable = areOpenAtAllHours && !found.isClosedNow ? always : found;
    const { timeZone, hours, holidays = [], isOpenAtWeekends } = timetable;
    const { isClosedNow, extendedId } = found;
    const date = new Date(day * Time.DAY);
    if (!isOpenAtWeekends && [0, 6].includes(date.getUTCDay())) return [];
    if (holidays.includes(date.toISOString().slice(5, 10)) || (isClosedNow && Math.abs(day - today) <= 1)) return [];
    const midnight = day * Time.DAY - getOffset(timeZone, day);
    const session = (type: SessionType, from: number, to: number) => ({
      type,
      start: midnight + from * Time.HOUR,
      end: midnight + to * Time.HOUR,
    });
    const regular = session('OPEN', ...hours);
    if (scheduleId !== extendedId || timetable === always) return [regular];
    return [session('OVERNIGHT', -4, 4), session('PRE_MARKET', 4, hours[0]), regular, session('AFTER_HOURS', hours[1], 20)];
  }

  /** Also weeks without a session are looked over. */
  function findSession(scheduleId: number, time: number, step: 1 | -1, fits: (session: TradingSession) => boolean) {
    for (let day = Math.floor(time / Time.DAY) - 2 * step, end = day + 20 * step; day !== end; day += step) {
      const sessions = getDay(scheduleId, day);
      const found = step > 0 ? sessions.find(fits) : sessions.findLast(fits);
      if (found) return found;
    }
    throw new Error(`Schedule ${scheduleId} has no session near ${new Date(time).toISOString()}`);
  }

  /** The phase of each schedule that was asked for last: neighbouring moments mostly share it. */
  const latest = new Map<string, Phase>();

  /** Without `isExtended` only the regular hours count. */
  function getPhase(scheduleId: number, time: number, isExtended = true): Phase {
    const key = `${scheduleId} ${isExtended}`;
    const known = latest.get(key);
    if (known && known.start <= time && time < known.end) return known;
    const counts = ({ type }: TradingSession) => isExtended || type === 'OPEN';
    const next = findSession(scheduleId, time, 1, (session) => counts(session) && session.end > time);
    const phase: Phase =
      next.start <= time
        ? next
        : {
            type: 'CLOSED',
            start: findSession(scheduleId, time, -1, (session) => counts(session) && session.end <= time).end,
            end: next.start,
          };
    latest.set(key, phase);
    return phase;
  }

  return {
    getPhase,
    /** All that touch the span, in order. */
    getSessions(scheduleId: number, from: number, to: number): TradingSession[] {
      const sessions: TradingSession[] = [];
      for (let day = Math.floor(from / Time.DAY) - 1; day <= to / Time.DAY + 1; day++) sessions.push(...getDay(scheduleId, day));
      return sessions.filter(({ start, end }) => end > from && start < to);
    },
    /** When the regular session before the present or last one closed. */
    getPreviousClose(scheduleId: number, time: number): number {
      const { type, start } = getPhase(scheduleId, time, false);
      const opened = type === 'CLOSED' ? getPhase(scheduleId, start - 1, false).start : start;
      return findSession(scheduleId, opened, -1, (session) => session.type === 'OPEN' && session.end <= opened).end;
    },
    /** As the service tells it. */
    getStatus(id: number, time: number) {
      const phase = getPhase(id, time);
      const isAlwaysOpen = getPhase(id, phase.end).type === 'OPEN' && phase.type === 'OPEN';
      const opensAt = phase.type === 'CLOSED' ? phase.end : undefined;
      const toText = (moment: number | undefined) => (moment === undefined ? null : new Date(moment).toISOString());
      return {
        id,
        status: phase.type,
        nextWorking: toText(opensAt),
        nextClosing: toText(phase.type === 'CLOSED' || isAlwaysOpen ? undefined : phase.end),
      };
    },
  };
}
