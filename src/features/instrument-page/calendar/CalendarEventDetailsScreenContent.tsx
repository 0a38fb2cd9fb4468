import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getFetchEconomicCalendarEventDetails, selectIsLoading } from '@/core/centralStore/loaders';
import { useGroup } from '@/core/centralStore/useGroup';
import { useExecuteOnInterval } from '@/core/layout/useExecuteOnInterval';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { Time } from '@/core/util/time';
import { usePerformanceChartSelection } from '@/features/charts/usePerformanceChartSelection';
import type { EconomicCalendarEventDetailsParams } from '../calendarScreens';
import { CalendarEventSections } from './CalendarEventSections';
import { getEconomicCalendarEventTitleText } from './calendarEventTexts';
import { EconomicCalendarEventValues } from './CalendarEventValues';
import { useEconomicEvent } from './calendarHeaderTitles';
import { type EconomicCalendarRoot, economicCalendarEventsSlice, selectCalendarResets } from './economicCalendarEventsSlice';

const {
  selectors: { selectGroupProp },
  actions: { group },
} = economicCalendarEventsSlice;

const PAUSE_AFTER_FAILURE = 10 * Time.SECOND;

export function CalendarEventDetailsScreenContent({ eventId, sourceUI, instrumentScreenMode }: EconomicCalendarEventDetailsParams) {
  const groupId = String(eventId);
  const { areContainerGesturesEnabled, onChartSelectionChanged } = usePerformanceChartSelection();
  useGroup(economicCalendarEventsSlice, groupId, {});
  const event = useEconomicEvent(eventId);
  const resets = useReduxState(selectCalendarResets);
  const fetchStatus = useReduxState(({ economicCalendarEvents }: EconomicCalendarRoot) =>
    selectGroupProp(economicCalendarEvents, groupId, 'fetchStatus'),
  );
  const hasFailed = fetchStatus === 'fail';
  const isLoading = useReduxState(selectIsLoading(getFetchEconomicCalendarEventDetails(groupId)));

  const fetchEvent = () => dispatch(group.fetchEvent(groupId));
  useEffect(() => {
    if (event) dispatch(group.addOne(groupId, event));
    else fetchEvent();
    // oxlint-disable-next-line react/exhaustive-deps -- once, and again after a reset
  }, [groupId, resets]);
  useExecuteOnInterval(hasFailed ? PAUSE_AFTER_FAILURE : null, () => isLoading || fetchEvent(), { disableIntervalSyncing: true });
  useEffect(() => AmplitudeLogger.logEvent('ecalendar-event-opened', { eventId, eventType: 'ECONOMIC', sourceUI }), [eventId, sourceUI]);

  if (!event && fetchStatus === 'gone') return <EmptyState textKey="social.post.gone" />;
  if (!event) return hasFailed ? <Retry onRetry={fetchEvent} isLoading={isLoading} /> : <Loader indicatorSize="large" />;
  return (
    <CoreScrollView scrollEnabled={areContainerGesturesEnabled} contentContainerStyle={{ gap: 20, paddingTop: 10 }}>
      <CoreView paddingHorizontal={20}>
        <CoreText.Heading plain lineHeight="compact">
          {getEconomicCalendarEventTitleText(event)}
        </CoreText.Heading>
        <EconomicCalendarEventValues event={event} marginTop={20} />
      </CoreView>
      <CalendarEventSections
        description={event.description}
        indicatorId={event.has_chart ? event.indicator_id : undefined}
        eventDate={event.date}
        impactedTickers={event.impactedInstruments ?? []}
        sourceUI={sourceUI}
        instrumentScreenMode={instrumentScreenMode}
        onIsScrollingChange={(isScrolling) => onChartSelectionChanged(isScrolling || undefined)}
      />
    </CoreScrollView>
  );
}
