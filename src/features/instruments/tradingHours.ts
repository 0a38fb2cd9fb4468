/*
 * Fetches the sessions of an exchange's timetable and cuts them into pieces for each calendar day.
 * A reply passes through the schemas, which turn its texts into dates, and the pure distribution
 * function then joins, cuts and groups the sessions. Days are reckoned with the local getters of
 * Date, so the request names the device's zone. Messages from the socket client invalidate the
 * requests they concern, once the refreshing has been started.
 */
import { z } from 'zod';
import { logException } from '@/core/analytics/crashReporter';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { tolerantArray } from '@/core/schemas/tolerant';
import { readMoment } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { getMinutesSinceDayStart } from '@/core/util/timestamps';
import { continuePress } from '@/core/util/unansweredPresses';
import { getDeviceTimeZone } from '@/platform/timeZone';
import type { Instrument } from './instrument';
import { getInstrument } from './instrumentsStore';
import { exchangeTradingHoursFlyout } from './marketClosedFlyout';
import { type ExchangeWorkingStatus, ExchangeWorkingStatusSchema, workingSchedulesWsClient } from './workingSchedules';

/**
 * Unreadable text adds an issue, so the parse fails there; z.NEVER only satisfies the type, and no
 * null gets into a session.
 */
const DateSchema = z.string().transform((text, context) => {
  const date = readMoment(text);
  if (!date) context.addIssue('Expected a moment');
  return date ?? z.NEVER;
});

export const WorkingScheduleSessionSchema = z.object({ start: DateSchema, end: DateSchema, type: ExchangeWorkingStatusSchema });

/** The sessions that touch a span of time. */
export const WorkingScheduleOpenCloseInfoSchema = z.object({
  from: DateSchema,
  to: DateSchema,
  sessions: tolerantArray(WorkingScheduleSessionSchema),
});
export type WorkingScheduleOpenCloseInfo = z.output<typeof WorkingScheduleOpenCloseInfoSchema>;

export const useGetWorkingScheduleOpenCloseInfo = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getWorkingScheduleOpenCloseInfo',
      method: 'GET',
      path: '/rest/working-schedules/v4/trading-sessions/:workingScheduleId',
      payload: { path: { workingScheduleId: z.string() }, query: { zoneId: z.string() } },
      response: WorkingScheduleOpenCloseInfoSchema,
    },
    options: { retryAttempts: 2 },
  },
});

/** The days that are asked for are those of the device. */
export function getWorkingScheduleOpenCloseInfoEndpointPayload(workingScheduleId: number) {
  // A zone that can't be read is logged and replaced by UTC, so the query has a zone in either
  // case.
  const zoneId = getDeviceTimeZone();
  if (!zoneId) logException('Invalid zoneId', { team: 'instruments', data: { context: `Invalid zoneId: ${zoneId}` } });
  // The id travels as a string, and the refresh below compares it with String(payload.id). Both
  // must keep the same form, or a changed timetable would no longer match its request.
  return { path: { workingScheduleId: String(workingScheduleId) }, query: { zoneId: zoneId || 'UTC' } };
}

export const getOpenCloseInfoForInstrument = ({ exchangeId }: Instrument) =>
  useGetWorkingScheduleOpenCloseInfo.execute(getWorkingScheduleOpenCloseInfoEndpointPayload(exchangeId));

/**
 * A hook has to be called on every render, so a missing instrument is passed on as null and not
 * skipped with a condition.
 */
export const useOpenCloseInfoForInstrument = (instrument: Instrument | null | undefined) =>
  useGetWorkingScheduleOpenCloseInfo(instrument ? getWorkingScheduleOpenCloseInfoEndpointPayload(instrument.exchangeId) : null);

/** Opens it once there is something to show. @public */
export async function openExchangeWorkingScheduleOpenCloseInfoFlyout(ticker: string, sourceUI: string): Promise<void> {
  const instrument = getInstrument(ticker);
  if (!instrument) return;
  // An unknown ticker has ended before any request. A failed request goes to the error's own
  // handler, and the flyout stays closed.
  const result = await continuePress(getOpenCloseInfoForInstrument(instrument));
  if (!result.ok) return result.error.handle();
  void exchangeTradingHoursFlyout.open({ ticker, sourceUI });
}

/** Called once at start-up: what the service tells of a timetable makes its sessions stale. */
export function startRefreshingTradingHours(): void {
  workingSchedulesWsClient.subscribe('working-schedule', ({ payload }) =>
    useGetWorkingScheduleOpenCloseInfo.invalidate(({ path }) => path.workingScheduleId === String(payload.id)),
  );
  workingSchedulesWsClient.subscribe('working-schedule-sync', () => useGetWorkingScheduleOpenCloseInfo.invalidate(() => true));
}

/** Minutes of the day; natural where trading begins or ends, and not just the day. */
type Boundary = { minutes: number; isNatural: boolean };
export type TradingHoursPiece = { start: Boundary; end: Boundary; type: ExchangeWorkingStatus };
export type TradingHoursDay = { date: Date; sessions: TradingHoursPiece[] };

/**
 * 1439, which is 23:59. A piece that runs to midnight ends here, as 0 would put its end before its
 * start.
 */
const LAST_MINUTE = 24 * 60 - 1;

const getMidnight = (date: Date): Date => new Date(date.getFullYear(), date.getMonth(), date.getDate());
/** A day may have 23 hours, or 25. */
const getNextDay = (date: Date): Date => new Date(date.getFullYear(), date.getMonth(), date.getDate() + 1);

type Session = WorkingScheduleOpenCloseInfo['sessions'][number];

/** Where one session follows on another, the market neither closes nor opens. */
function joinSessions(sessions: readonly Session[]): Session[] {
  // Each session is compared with the last joined one alone, so the input has to be in order of
  // time. OPEN from 9:00 to 12:00 and OPEN from 12:00 to 16:00 become one from 9:00 to 16:00;
  // another type or a gap keeps them apart.
  const joined: Session[] = [];
  for (const session of sessions) {
    const before = joined.at(-1);
    if (before?.type === session.type && before.end.getTime() === session.start.getTime()) {
      // A copy takes the place of the last one, so the caller's session isn't changed.
      joined[joined.length - 1] = { ...before, end: session.end };
    } else joined.push(session);
  }
  return joined;
}

/** The sessions by the device's days, each cut at midnight; days without one are empty. */
export function getExchangeTradingHoursDistribution({ from, to, sessions }: WorkingScheduleOpenCloseInfo): TradingHoursDay[] {
  // Keyed by the time of midnight, as a Map would take two Date objects for the same day as
  // different keys.
  const days = new Map<number, TradingHoursDay>();
  const getDay = (date: Date) => {
    const key = date.getTime();
    if (!days.has(key)) days.set(key, { date, sessions: [] });
    return days.get(key)!;
  };
  // Fills in the days before the sessions, so that a day without any is still listed. From Monday
  // 10:00 to Wednesday 0:00 gives Monday and Tuesday.
  const firstDay = getMidnight(from);
  for (let date = firstDay; date < to; date = getNextDay(date)) getDay(date);

  for (const { start, end, type } of joinSessions(sessions)) {
    if (end < from || start > to) continue;
    // What ends at midnight ends on the day before.
    const [startDay, endDay] = [getMidnight(start), getMidnight(new Date(Number(end) - 1))];
    const isOneDay = startDay.getTime() === endDay.getTime();
    // A session of several days is kept between the first day and the end of the span. The
    // exception for one day matters only where a session starts exactly at the end of the span and
    // that is midnight.
    for (let date = startDay < firstDay ? firstDay : startDay; date <= endDay && (isOneDay || date < to); date = getNextDay(date)) {
      const begins = date.getTime() === startDay.getTime();
      const ends = date.getTime() === endDay.getTime();
      // Monday 22:00 to Tuesday 2:00 gives Monday 1320 to 1439 with an end that isn't natural, and
      // Tuesday 0 to 120 with a start that isn't. An end at midnight counts 0 minutes, which falls
      // through to 1439 but stays natural.
      getDay(date).sessions.push({
        start: { minutes: begins ? getMinutesSinceDayStart(start) : 0, isNatural: begins },
        end: { minutes: (ends && getMinutesSinceDayStart(end)) || LAST_MINUTE, isNatural: ends },
        type,
      });
    }
  }
  return [...days.values()].sort((a, b) => Number(a.date) - Number(b.date));
}

/** Of today's pieces. @public */
export const hasExchangeTradingSessionAfterNow = (pieces: readonly TradingHoursPiece[] | undefined): boolean =>
  !!pieces?.some(({ end }) => end.minutes >= getMinutesSinceDayStart(ServerTime.date()));
