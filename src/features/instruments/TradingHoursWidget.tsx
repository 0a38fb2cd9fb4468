/*
 * Draws the trading hours of an exchange, one row for each day, with coloured pieces on a line
 * that runs from midnight to midnight. The widget filters the loaded sessions by type, has them
 * spread over days and gives each day to a `DayRow`. Pieces, times and the pointer at the present
 * minute all use minutes / 1439 * track width, so they line up only while they share that width.
 * The present time isn't passed down: the parts read the server's clock as they render, and the
 * widget renders anew at an interval of a minute.
 */
import { Fragment } from 'react';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { useUpdateOnInterval } from '@/core/layout/useExecuteOnInterval';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { Loader } from '@/core/ui/Loader';
import { Skeleton } from '@/core/ui/Skeleton';
import { isToday } from '@/core/util/calendarDate';
import { range, uniq } from '@/core/util/collections';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { getMinutesSinceDayStart } from '@/core/util/timestamps';
import { useInstrument } from './instrumentsStore';
import { getMarketStatusColorName, getMarketStatusLocalizationKey, useIsInstrumentEligibleForExtendedHoursPrices } from './marketStatus';
import { MarketStatusIcon } from './MarketStatusIcon';
import {
  type TradingHoursDay,
  type TradingHoursPiece,
  getExchangeTradingHoursDistribution,
  useOpenCloseInfoForInstrument,
} from './tradingHours';
import { AllExchangeWorkingStatuses } from './workingSchedules';

export const ExchangeTradingHoursWeekdayItemConfig = { textWidth: 50, textMarginRight: 10, paddingRight: 10, height: 50, lineHeight: 4 };
const { textWidth, textMarginRight, height: rowHeight, lineHeight } = ExchangeTradingHoursWeekdayItemConfig;

/**
 * The line begins after the day's name, at 50 + 10 = 60. What is placed against the row has to add
 * this, and what is placed inside the line's own view must not.
 */
const TRACK_START = textWidth + textMarginRight;
/** What lies beside the line of a day: the page's margins, the day's name, and room for the last hour's text. */
const TRACK_MARGINS = 154;
/** Where the days' lines lie, for what is drawn over them. */
export const TradingHoursTrack = { start: TRACK_START, margins: TRACK_MARGINS };
/**
 * 24 * 60 - 1, counted from 0. As the divisor it puts the last minute exactly at the right end of
 * the line.
 */
const LAST_MINUTE = 1439;
/**
 * Only for the placeholder rows: the real number comes with the data.
 */
const DAYS = 7;

/**
 * Of the box that holds one time. A box is centred by moving it left by half its width.
 */
const TIME_WIDTH = 60;
/** Between the middles of two times. */
const LEAST_DISTANCE = 40;
/**
 * A container of 390 leaves 390 - 154 = 236. One narrower than the margins gives 0, as a negative
 * width would turn the positions round.
 */
const useTrackWidth = () => Math.max(0, useContainerDimensions().width - TRACK_MARGINS);

/** Points down at the present minute of a day's line. */
function NowIndicator({ height, text }: { height: number; text: string }) {
  const width = useTrackWidth();
  // At noon on a line of 236 this is 60 + 720 / 1439 * 236, about 178, and the box begins 30 to
  // the left of it, at 148.
  const center = TRACK_START + (getMinutesSinceDayStart(ServerTime.date()) / LAST_MINUTE) * width;
  return (
    <CoreView
      position="absolute"
      left={center - TIME_WIDTH / 2}
      width={TIME_WIDTH}
      height={height}
      alignItems="center"
      pointerEvents="none"
    >
      <Icon name="arrow-indicator" size={14} color="icon" marginTop={8} />
      <CoreText.TinyCaption color="text1" textAlign="center" lineHeight="compact" marginTop={8} monospacedDigits>
        {text}
      </CoreText.TinyCaption>
    </CoreView>
  );
}

/** When the market begins and ends to work, unless that is when the day does. */
function BoundaryTimes({ day: { date, sessions }, width }: { day: TradingHoursDay; width: number }) {
  const translate = useTranslate();
  const format = useDateFormatter('00:00');
  const isNow = isToday(date);
  // There is no offset in it, so it also turns a difference in minutes into a distance.
  const getPosition = (minutes: number) => (minutes / LAST_MINUTE) * width;
  const now = getPosition(getMinutesSinceDayStart(ServerTime.date()));
  // Only `OPEN` sessions get times; the others show by their colour alone. The list runs start,
  // end, start, end, so the grouping below relies on the sessions being in order of time.
  const minutes = sessions
    .filter(({ type }) => type === 'OPEN')
    .flatMap(({ start, end }) => [start, end])
    .filter((boundary) => boundary.isNatural && boundary.minutes > 0 && boundary.minutes < LAST_MINUTE)
    .map((boundary) => boundary.minutes)
    // The present time stands on the same line.
    .filter((each) => !isNow || Math.abs(getPosition(each) - now) > LEAST_DISTANCE);
  // The times before and after a short break would lie over each other: they share a place.
  const groups: number[][] = [];
  // Each time is compared with the last one of the group, so a group as a whole may be wider than
  // the least distance. On a line of 236, 11:30 and 13:00 are 90 / 1439 * 236, or about 15, apart
  // and share a group.
  for (const each of uniq(minutes)) {
    const group = groups.at(-1);
    if (group && getPosition(each - group.at(-1)!) < LEAST_DISTANCE) group.push(each);
    else groups.push([each]);
  }
  return groups.map((group) => {
    // A group has at least one time. The other two defaults are there for the types, and count
    // only in a group of three.
    const [first = 0, second = 0, third = 0] = group;
    // A day that begins or ends at midnight leaves a session's one end beside the break: the break is what is told.
    const isBreakLater = group.length === 3 && third - second < second - first;
    // Of three times the closer pair stays: 900, 960 and 990 have gaps of 60 and 30 and give
    // 16:00–16:30, and equal gaps give the earlier pair. Any other group is told by its first and
    // last time, so 9:30, 12:00, 13:00 and 16:00 in one group read as 9:30–16:00. `uniq` keeps a
    // single time from being written twice.
    const ends = group.length === 3 ? (isBreakLater ? [second, third] : [first, second]) : uniq([first, group.at(-1)!]);
    const middle = getPosition((ends[0]! + ends.at(-1)!) / 2);
    // `setMinutes` carries anything over 59 into the hours, so 570 from midnight is 9:30. It
    // changes the date in place, hence the copy.
    const times = ends.map((each) => format(new Date(date).setMinutes(each))).join('–');
    // A range that begins where an `OPEN` session ends is a break. One that begins with a
    // session's start, such as 9:30–16:00, is the trading time itself and stands without the word.
    const isBreak = ends.length > 1 && sessions.some(({ type, end }) => type === 'OPEN' && end.minutes === ends[0]);
    // The box is two times wide, so moving it left by one `TIME_WIDTH` puts its middle over the
    // range.
    return (
      <CoreView key={ends[0]} position="absolute" top={30} left={middle - TIME_WIDTH} width={2 * TIME_WIDTH}>
        <CoreText.TinyCaption lineHeight="compact" textAlign="center" monospacedDigits>
          {isBreak ? translate('instrument.details.trading-hours.break', { times }) : times}
        </CoreText.TinyCaption>
      </CoreView>
    );
  });
}

/**
 * The limit is 719.5, so 11:59 is still morning and 12:00 isn't.
 */
const isMorning = () => getMinutesSinceDayStart(ServerTime.date()) < LAST_MINUTE / 2;

/**
 * `hidesNow` takes away just the pointer. Today's times close to the present minute are left out
 * all the same, which keeps the place free for a pointer drawn over the rows.
 */
function DayRow({ day, hidesNow }: { day: TradingHoursDay; hidesNow: boolean }) {
  const translate = useTranslate();
  const width = useTrackWidth();
  const formatTime = useDateFormatter('00:00');
  const { format: formatDay } = useDateFormatter('custom', { weekday: 'short' });
  const isNow = isToday(day.date);
  // The capital letter matters: JSX takes a lower-case name for a built-in element.
  const DayName = isNow ? CoreText.DescriptionStrong : CoreText.DescriptionLight;
  return (
    <CoreRow height={rowHeight}>
      <DayName width={textWidth} marginRight={textMarginRight} numberOfLines={1}>
        {formatDay(day.date)}
      </DayName>
      <CoreView width={width} height={rowHeight} justifyContent="center">
        <CoreView height={lineHeight} borderRadius={lineHeight / 2} backgroundColor="stroke" />
        {day.sessions.map((piece) => (
          <Piece key={`${piece.type} ${piece.start.minutes}`} piece={piece} width={width} />
        ))}
        {day.sessions.length > 0 ? (
          <BoundaryTimes day={day} width={width} />
        ) : (
          // At the end that the present time is farther from.
          <CoreText.TinyCaption position="absolute" top={30} lineHeight="compact" {...(isNow && isMorning() ? { right: 0 } : { left: 0 })}>
            {translate('market.status.CLOSED')}
          </CoreText.TinyCaption>
        )}
      </CoreView>
      {isNow && !hidesNow && <NowIndicator height={rowHeight} text={formatTime(ServerTime.now())} />}
    </CoreRow>
  );
}

/**
 * Lies inside the line's view, so it needs no `TRACK_START`. On a line of 236, a session from 9:30
 * to 16:00 begins at about 93 and is about 64 wide.
 */
const Piece = ({ piece: { start, end, type }, width }: { piece: TradingHoursPiece; width: number }) => (
  <CoreView
    position="absolute"
    top={(rowHeight - lineHeight) / 2}
    left={(start.minutes / LAST_MINUTE) * width}
    width={((end.minutes - start.minutes) / LAST_MINUTE) * width}
    height={lineHeight}
    borderRadius={lineHeight / 2}
    backgroundColor={getMarketStatusColorName(type)}
  />
);

/** Says what the colours mean, where there are several. */
function Legend({ days }: { days: readonly TradingHoursDay[] }) {
  const translate = useTranslate();
  // Gathered over all the days, so a status that occurs on just one of them is explained too. The
  // order shown is that of `AllExchangeWorkingStatuses`, whatever comes first in the sessions.
  const shown = uniq(days.flatMap(({ sessions }) => sessions.map(({ type }) => type)));
  if (shown.length < 2) return null;
  return (
    <CoreView flexDirection="row" flexWrap="wrap" columnGap={16} rowGap={4} marginTop={10}>
      {AllExchangeWorkingStatuses.filter((status) => shown.includes(status)).map((status) => (
        <CoreRow key={status} gap={4}>
          <MarketStatusIcon status={status} />
          <CoreText.Caption>{translate(getMarketStatusLocalizationKey(status))}</CoreText.Caption>
        </CoreRow>
      ))}
    </CoreView>
  );
}

/**
 * The bones share the width left by the gaps as 1 : 8.5 : 0.5, roughly a name, a line and its end.
 */
const LoadingRows = ({ count }: { count: number }) =>
  range(0, count).map((index) => (
    <Skeleton.Row key={index} height={rowHeight} paddingHorizontal={15} gap={15}>
      <Skeleton.Bone flex={1} height={12} borderRadius={15} />
      <Skeleton.Bone flex={8.5} height={12} borderRadius={15} />
      <Skeleton.Bone flex={0.5} height={12} borderRadius={15} />
    </Skeleton.Row>
  ));

function RetryButton({ retry, isLoading }: { retry: () => Promise<void>; isLoading: boolean }) {
  const translate = useTranslate();
  // The promise is dropped because the outcome arrives through the hook's data and error.
  return (
    <CoreRow justifyContent="center" gap={8} height={rowHeight} onPress={() => void retry()}>
      {isLoading ? (
        <Loader flex="unset" indicatorSize="small" />
      ) : (
        <Icon name="navigation-direction-reset-size-small" size={16} color="icon" />
      )}
      <CoreText.DescriptionRegular lineHeight="compact">{translate('UIControls.missingData')}</CoreText.DescriptionRegular>
    </CoreRow>
  );
}

/**
 * `hidesNight` makes a difference only where extended hours are shown, as overnight sessions are
 * left out elsewhere anyway.
 */
type Props = { ticker: string; hidesNow?: boolean; hidesNight?: boolean; testID?: string };

/** The hours of the instrument's exchange in the coming days, in the device's time. */
export function TradingHoursWidget({ ticker, hidesNow = false, hidesNight = false, testID }: Props) {
  // The render itself is the purpose: it moves the pointer on and, after midnight, the emphasis to
  // the next day.
  useUpdateOnInterval(Time.MINUTE);
  const instrument = useInstrument(ticker);
  const showsAllHours = useIsInstrumentEligibleForExtendedHoursPrices(instrument);
  const { data, isLoading, error, refresh } = useOpenCloseInfoForInstrument(instrument);
  // The filter runs before the days are made, so rows, times and legend all see the same sessions.
  // `OPEN` ones always pass.
  const days = data
    ? getExchangeTradingHoursDistribution({
        ...data,
        sessions: data.sessions.filter(({ type }) => type === 'OPEN' || (showsAllHours && !(hidesNight && type === 'OVERNIGHT'))),
      })
    : undefined;
  // Data goes before an error: if both are there, the hours stay and no retry row appears.
  return (
    <CoreView paddingHorizontal={20} testID={testID}>
      {days ? (
        <Fragment>
          {days.map((day) => (
            <DayRow key={day.date.getTime()} day={day} hidesNow={hidesNow} />
          ))}
          <Legend days={days} />
        </Fragment>
      ) : error ? (
        <RetryButton retry={refresh} isLoading={isLoading} />
      ) : (
        <LoadingRows count={DAYS} />
      )}
    </CoreView>
  );
}
