import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ExpandableTextFlyout } from '@/core/ui/components/ExpandableTextFlyout';
import { TavoHeader } from '@/core/ui/components/TavoHeader';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { InstrumentsTagsHorizontalList } from '@/features/instruments/InstrumentsTagsHorizontalList';
import { type InstrumentScreenParams, instrumentScreen } from '../instrumentScreen';
import { EconomicCalendarEventChartContainer } from './EconomicCalendarEventChartContainer';

type Props = {
  description?: string | null;
  /** Of an event whose figure has a history. */
  indicatorId?: number;
  eventDate: string;
  impactedTickers: readonly string[];
  sourceUI: string;
  instrumentScreenMode: InstrumentScreenParams['mode'];
  onIsScrollingChange: (isScrolling: boolean) => void;
};

/** What there is to know of an event beyond its figures. */
export function CalendarEventSections({
  description,
  indicatorId,
  eventDate,
  impactedTickers,
  sourceUI,
  instrumentScreenMode,
  onIsScrollingChange,
}: Props) {
  const translate = useTranslate();
  const instruments = useInstrumentsByTicker();
  const impacted = impactedTickers.join();
  useEffect(() => void (impacted && fetchInstrumentsByTickers(impacted.split(','))), [impacted]);
  const tickers = impactedTickers.filter((ticker) => instruments[ticker]);
  return (
    <>
      {!!description && (
        <CoreView paddingHorizontal={20}>
          <CoreText.ContentTitle>{translate('UIControls.notes')}</CoreText.ContentTitle>
          <ExpandableTextFlyout text={description} numberOfLines={5} expandedFlyoutTitle={translate('UIControls.notes')} />
        </CoreView>
      )}
      {indicatorId !== undefined && (
        <CoreView>
          <TavoHeader variant="section" title={translate('ECalendarEventDetails.historicalChange')} />
          <EconomicCalendarEventChartContainer indicatorId={indicatorId} eventDate={eventDate} onIsScrollingChange={onIsScrollingChange} />
        </CoreView>
      )}
      {tickers.length > 0 && (
        <CoreView>
          <TavoHeader variant="section" title={translate('ECalendarEvent.impactOn')} />
          <InstrumentsTagsHorizontalList
            tickers={tickers}
            onInstrumentPress={({ ticker }) => {
              AmplitudeLogger.logEvent('ecalendar-impacted-instrument-tap', { ticker, sourceUI });
              void instrumentScreen.open({
                ticker,
                mode: instrumentScreenMode,
                sourceUI: 'calendar-event',
                shouldShowEnjoyingTheApp: true,
              });
            }}
          />
        </CoreView>
      )}
    </>
  );
}
