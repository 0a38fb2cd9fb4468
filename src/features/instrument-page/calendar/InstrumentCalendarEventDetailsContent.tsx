/*
 * Shows one event that was opened from an instrument's page: a heading, its figures, and sections
 * with a description, a chart and the other instruments it touches. The title and the subtitle
 * share one split between economic events and the rest. The content looks the event up again in
 * the instrument's current list and hands that copy to all its parts.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Dash } from '@/core/util/symbols';
import { usePerformanceChartSelection } from '@/features/charts/usePerformanceChartSelection';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import type { CalendarEvent } from '../calendarEvents';
import { CalendarEventSections } from './CalendarEventSections';
import { calendarEventKeyExtractor, getCalendarEventName, getEconomicCalendarEventPriorityColorName } from './calendarEventTexts';
import { CalendarEventValues } from './CalendarEventValues';
import { useInstrumentCalendarEvents } from './useInstrumentCalendarEvents';

type Props = { event: CalendarEvent; ticker: string };

/**
 * An economic event is named by its country and its own name. Any other kind is headed by the full
 * name of the instrument, and its own name moves to the subtitle. The heading stays empty while
 * the instrument isn't known.
 */
export function CalendarEventDetailsTitle({ event, ticker }: Props) {
  const translate = useTranslate();
  const instrument = useInstrument(ticker);
  return (
    <CoreText.Heading plain lineHeight="compact">
      {event.type === 'ECONOMIC' ? `${event.context.countryName} - ${getCalendarEventName(event, translate)}` : instrument?.fullName}
    </CoreText.Heading>
  );
}

export function CalendarEventDetailsSubtitle({ event, ticker }: Props) {
  const translate = useTranslate();
  const instrument = useInstrument(ticker);
  const isEconomic = event.type === 'ECONOMIC';
  // The check kept in `isEconomic` also narrows the type, which is what allows `context.priority`
  // to be read here.
  const colorName = isEconomic ? getEconomicCalendarEventPriorityColorName(event.context.priority) : 'text2';
  return (
    <CoreText.ContentTitle plain color={colorName}>
      {isEconomic
        ? translate('ECalendarEvent.type.economicEvent')
        : `${getCalendarEventName(event, translate)} • ${instrument?.shortName ?? Dash}`}
    </CoreText.ContentTitle>
  );
}

export function InstrumentCalendarEventDetailsContent({ event: opened, ticker }: Props) {
  const key = calendarEventKeyExtractor(opened);
  // The event handed over on opening may be older than the list. The entry with the same key wins,
  // and the opened one remains when the list doesn't hold it.
  const event = useInstrumentCalendarEvents(ticker).find((each) => calendarEventKeyExtractor(each) === key) ?? opened;
  const translate = useTranslate();
  const { areContainerGesturesEnabled, onChartSelectionChanged } = usePerformanceChartSelection();
  // The translated description comes first. The plain one is used if there is no key or the
  // translation is empty.
  const { descriptionLocalizationKey, description } = event;
  // Scrolling of the page and selecting in the chart are coordinated through the hook, which can
  // switch the page's scrolling off. An indicator id is passed only for an economic event that has
  // a chart, and the instrument itself is left out of the impacted ones.
  return (
    <CoreScrollView scrollEnabled={areContainerGesturesEnabled} contentContainerStyle={{ gap: 20, paddingTop: 10 }}>
      <CoreView paddingHorizontal={20}>
        <CalendarEventDetailsTitle event={event} ticker={ticker} />
        <CalendarEventDetailsSubtitle event={event} ticker={ticker} />
        <CalendarEventValues event={event} marginTop={20} />
      </CoreView>
      <CalendarEventSections
        description={(descriptionLocalizationKey && translate(descriptionLocalizationKey)) || description}
        indicatorId={event.type === 'ECONOMIC' && event.context.hasChart ? event.context.indicatorId : undefined}
        eventDate={event.date}
        impactedTickers={event.impactedInstruments.filter((other) => other !== ticker)}
        sourceUI="instrument"
        instrumentScreenMode="trading"
        onIsScrollingChange={(isScrolling) => onChartSelectionChanged(isScrolling || undefined)}
      />
    </CoreScrollView>
  );
}
