/*
 * Shows the economic events of the chosen day as a scrolling list, with a loader, a retry and two
 * kinds of empty state. The day and the filters come from the store. The day gives a group id,
 * under which events are fetched, renewed on a timer and read back. Filters are applied to the
 * loaded events while rendering, so changing them needs no new fetch. A press on a row opens the
 * details of that event.
 */
import type { FlashListRef } from '@shopify/flash-list';
import { useEffect, useMemo, useRef } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getCalendarEventLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useGroup } from '@/core/centralStore/useGroup';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import type { TextKey } from '@/core/l10n/textKey';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIsAfterInitialInteractions } from '@/core/layout/interactions';
import { useExecuteOnInterval } from '@/core/layout/useExecuteOnInterval';
import type { EconomicCalendarEvent } from '@/core/schemas/economicCalendar';
import { useHasHeaderSeparator } from '@/core/ui/components/headerSeparator';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { EventsMsImage } from '@/core/ui/images/communityImages';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { HorizontalSeparator } from '@/core/ui/separators';
import { appArch } from '@/core/util/appArch';
import { toCalendarDate } from '@/core/util/calendarDate';
import { EmptyArray } from '@/core/util/empty';
import { Time } from '@/core/util/time';
import { economicCalendarEventDetailsScreen } from '../calendarScreens';
import { filterCalendarEvents, showNextEvents } from './calendarDays';
import {
  formatLegacyEconomicCalendarEventTime,
  getEconomicCalendarEventPriorityMappedToString,
  getEconomicCalendarEventTitleText,
} from './calendarEventTexts';
import { EconomicCalendarEventTilePriority, EconomicCalendarEventValues } from './CalendarEventValues';
import {
  type EconomicCalendarRoot,
  economicCalendarEventsSlice,
  selectCalendarDay,
  selectCalendarGlobal,
  selectCalendarResets,
} from './economicCalendarEventsSlice';

const {
  selectors: { selectEntities, selectGroupProp },
  actions: { group, global },
} = economicCalendarEventsSlice;

/**
 * The pause between tries while the last fetch has failed. A list that has events is renewed at
 * the slower pace of a minute.
 */
const PAUSE_AFTER_FAILURE = 10 * Time.SECOND;

/** The events of the chosen day. */
export function EconomicCalendarEventList() {
  const { impactFilters, currencyFilters } = useReduxState(selectCalendarGlobal);
  const day = useReduxState(selectCalendarDay);
  const resets = useReduxState(selectCalendarResets);
  // Built from the calendar date and not from the timestamp, so two moments of one day share a
  // group. For 22 December 2026 it is `date-2026-12-22`. The selectors, the loader and the fetches
  // below must all use this same id.
  const groupId = `date-${toCalendarDate(day)}`;
  useGroup(economicCalendarEventsSlice, groupId, { streamType: 'date', dateTimestamp: day });
  const events = useReduxState(({ economicCalendarEvents }: EconomicCalendarRoot) => selectEntities(economicCalendarEvents, groupId));
  const status = useReduxState(({ economicCalendarEvents }: EconomicCalendarRoot) =>
    selectGroupProp(economicCalendarEvents, groupId, 'fetchStatus'),
  );
  // Looked up by group id, so a request for another day doesn't count as loading here.
  const isLoading = useReduxState(selectIsLoading(getCalendarEventLoader(groupId)));
  // The list gets the same array until the events or a filter change. Other renders, such as one
  // for the header separator, don't filter again.
  const shown = useMemo(
    () => filterCalendarEvents(events ?? EmptyArray, { impactFilters, currencyFilters }),
    [events, impactFilters, currencyFilters],
  );
  // Holds back the list until the first interactions are over; the loader is shown until then.
  const isReady = useIsAfterInitialInteractions();
  const list = useRef<FlashListRef<EconomicCalendarEvent>>(null);
  const { hasHeaderSeparator, onScrollUpdateHeaderSeparator } = useHasHeaderSeparator();
  const formatDay = useDateFormatter('Thu, 01 Jan 1970');

  // A day that had no events may have some by now. Also after a reset, which takes what was loaded and stops what was loading.
  useEffect(() => void dispatch(group.fetch(groupId)), [groupId, resets]);
  // Tries again only while the status is 'fail'. A tick that comes during a request is skipped, so
  // a slow answer doesn't pile up further requests.
  useExecuteOnInterval(status === 'fail' ? PAUSE_AFTER_FAILURE : null, () => isLoading || dispatch(group.fetch(groupId)), {
    disableIntervalSyncing: true,
  });
  // What is published meanwhile.
  useExecuteOnInterval(events?.length ? Time.MINUTE : null, () => dispatch(group.fetch(groupId)));
  // Reads the filters on mount, and again after a reset.
  useEffect(() => void dispatch(global.hydrateFilters()), [resets]);
  // Logs the filters as they were on the first render. With no dependencies, neither a new day nor
  // a new filter logs the opening again.
  useEffect(() => {
    AmplitudeLogger.logEvent('ecalendar-events-opened', {
      impactFilters: impactFilters.map(getEconomicCalendarEventPriorityMappedToString),
      currencyFilters,
      sourceUI: 'more',
    });
    // The ref is read when the event arrives, not when the listener is added. It is empty while
    // the loader or the retry is shown, and the call then does nothing.
    const stopListening = appArch.on('calendarEventsScrollToTop', () => list.current?.scrollToOffset({ offset: 0, animated: true }));
    // Runs when the list leaves the screen, not when the day changes. Without it the listener
    // would outlive the list.
    return () => {
      stopListening();
      dispatch(global.resetSelectedDatesCache());
    };
    // oxlint-disable-next-line react/exhaustive-deps -- what the customer finds when the list opens
  }, []);

  // A failure replaces the whole list with a retry. Otherwise the loader stays until the
  // interactions are over, nothing is loading and there is a status. Without the check for a
  // status, a day that hasn't been asked for yet would look like a day without events.
  return (
    <CoreView flexGrow={1} flexShrink={1}>
      <CoreText.DescriptionStrong lineHeight="compact" paddingHorizontal={20} paddingBottom={10}>
        {formatDay(toCalendarDate(day))}
      </CoreText.DescriptionStrong>
      {status === 'fail' ? (
        <Retry onRetry={() => dispatch(group.fetch(groupId))} isLoading={isLoading} />
      ) : (
        <CoreAnimations.FadeInOut
          flexGrow={1}
          flexShrink={1}
          condition={isReady && !isLoading && status !== undefined}
          fadeOutDuration={0}
          FalseComponent={() => <Loader indicatorSize="large" />}
        >
          <CoreAnimations.FadeInOut condition={hasHeaderSeparator} fadeInDuration={100} fadeOutDuration={100}>
            <HorizontalSeparator />
          </CoreAnimations.FadeInOut>
          <CoreFlatList
            ref={list}
            data={shown}
            keyExtractor={({ id }) => String(id)}
            renderItem={renderEvent}
            ItemSeparatorComponent={Separator}
            ListEmptyComponent={events?.length ? NoMatch : Empty}
            showsVerticalScrollIndicator={shown.length > 0}
            onScroll={onScrollUpdateHeaderSeparator}
          />
        </CoreAnimations.FadeInOut>
      )}
    </CoreView>
  );
}

/**
 * Defined outside the list component, so its identity is the same on each render. A component
 * created inside would be mounted anew every time.
 */
const Separator = () => <HorizontalSeparator marginHorizontal={20} />;

const Calendar = () => <EventsMsImage forceDimensions={{ width: 180, height: 180 }} />;

/**
 * Makes a component for an empty list. It is called while the module loads, when no hook can run,
 * so it takes text keys and leaves translating to the component it returns.
 */
function createEmpty(titleKey: TextKey, buttonKey: TextKey, onPress: () => unknown) {
  return function Nothing() {
    const translate = useTranslate();
    return (
      <CoreView paddingBottom={20} alignItems="center">
        <PresentationView ImageComponent={Calendar} title={translate(titleKey)} />
        <CoreButton.SecondarySmall text={translate(buttonKey)} onPress={onPress} />
      </CoreView>
    );
  };
}
/**
 * For a day that has no events at all, whatever the filters. If events were loaded but none
 * passes, `NoMatch` is used instead.
 */
const Empty = createEmpty('ECalendar.no-events', 'ECalendar.next-events', showNextEvents);
/** The filters are kept, and may be older than the customer's memory of them. */
const NoMatch = createEmpty('Search.noResultsFiltersActive', 'UIControls.clearFilters', () => {
  // Both lists are cleared, because either one can hide everything by itself. An empty list lets
  // every event pass.
  dispatch(global.setImpactFilters([]));
  dispatch(global.setCurrencyFilters([]));
});

/**
 * Wraps the row in a component of its own, because `EventRow` uses hooks and the list calls this
 * as a plain function.
 */
const renderEvent = ({ item }: { item: EconomicCalendarEvent }) => <EventRow event={item} />;

function EventRow({ event }: { event: EconomicCalendarEvent }) {
  const translate = useTranslate();
  const open = economicCalendarEventDetailsScreen.useOpen({
    eventId: event.id,
    sourceUI: 'economic-calendar',
    instrumentScreenMode: 'trading',
  });
  // Empty parts are dropped before joining, so the dot appears only between two texts. An event
  // with a currency but no time text shows just the currency.
  return (
    <CoreView paddingHorizontal={20} paddingVertical={15} gap={10} onPress={open}>
      <CoreRow gap={8}>
        <EconomicCalendarEventTilePriority priority={event.priority} />
        <CoreText.DescriptionStrong plain flex={1} lineHeight="compact" numberOfLines={2}>
          {getEconomicCalendarEventTitleText(event)}
        </CoreText.DescriptionStrong>
        <CoreText.FinePrint plain lineHeight="compact" color="text2">
          {[event.currency, formatLegacyEconomicCalendarEventTime(event, translate)].filter(Boolean).join(' • ')}
        </CoreText.FinePrint>
      </CoreRow>
      <EconomicCalendarEventValues event={event} size="compact" />
    </CoreView>
  );
}
