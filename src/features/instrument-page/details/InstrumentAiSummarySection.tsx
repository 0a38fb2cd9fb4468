/*
 * Shows a short preview of an instrument's written summary on its page, with buttons to read or
 * hear the whole. The section first looks for the ticker among the supported instruments, and only
 * then asks for the summary and for the reader's consent to the disclaimer. While the first load
 * runs it shows a skeleton, after a failure a retry, and with a summary in hand the card. Reading
 * goes through the disclaimer flyout if consent is known to be lacking, and ends in the analysis
 * flyout, whose events are logged with the same base properties.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { WithRetry } from '@/core/ui/components/WithRetry';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import type { Instrument } from '@/features/instruments/instrument';
import { useGetSummarySupportedInstruments } from '@/features/instruments/instrumentEndpoints';
import { extractInstrumentBaseLoggingProps } from '@/features/instruments/instrumentFacts';
import { InstrumentScreenSection } from '@/features/instruments/InstrumentScreenSection';
import { InstrumentScreenPaddingHorizontal } from '@/features/instruments/instrumentSections';
import { getInstrumentAvatarUrl } from '@/features/instruments/instrumentsStore';
import {
  type InstrumentSummary,
  instrumentAiSummaryDisclaimerFlyout,
  useGetInstrumentSummary,
  useGetSummaryDisclaimerConsent,
} from '@/features/instruments/instrumentSummary';
import { ListenToSummaryButton } from '@/features/instruments/ListenToSummaryButton';
import { aiAnalysisFlyout } from '@/features/portfolio/aiAnalysisFlyout';
import { useInstrumentScreenId } from '../page/instrumentScreenStore';

/**
 * Also the least height of the retry wrapper, so that the section keeps its size when a skeleton
 * gives way to a retry.
 */
const SKELETON_HEIGHT = 180;

export const InstrumentAiSummarySkeleton = () => (
  <Skeleton.Container>
    <Skeleton.Bone height={SKELETON_HEIGHT} borderRadius={6} marginHorizontal={InstrumentScreenPaddingHorizontal} />
  </Skeleton.Container>
);

/** What was written about it, for those instruments of which something was. */
export function InstrumentAiSummarySection({ instrument }: { instrument: Instrument }) {
  const { ticker } = instrument;
  const translate = useTranslate();
  // Undefined until the list has arrived, which counts as unsupported: the section stays hidden
  // rather than showing a skeleton that may have to go again.
  const isSupported = useGetSummarySupportedInstruments({}).data?.includes(ticker);
  // The hook runs on every render, as hooks must, and gets null in place of a query for an
  // unsupported ticker.
  const {
    data: summary,
    error,
    isLoading,
    isLoadingWithNoData,
    refresh,
  } = useGetInstrumentSummary(isSupported ? { query: { ticker } } : null);
  const { data: hasConsented } = useGetSummaryDisclaimerConsent(isSupported ? {} : null);
  // An error counts only when there is no summary to show. If a refresh fails with an earlier
  // summary in hand, that summary stays.
  const hasFailed = !!error && summary === null;
  // A supported instrument still has no section when loading has ended with neither a summary nor
  // an error.
  if (!isSupported || (!summary && !hasFailed && !isLoadingWithNoData)) return null;
  return (
    <InstrumentScreenSection
      sectionId="aiSummary"
      title={translate('instrument.section-name.aiSummary')}
      isLoading={isLoadingWithNoData && !hasFailed}
    >
      <WithRetry shouldDisplayRetry={hasFailed} onRetry={refresh} isLoading={isLoading} flex="unset" minHeight={SKELETON_HEIGHT}>
        {summary ? <Summary {...{ instrument, summary, hasConsented }} /> : <InstrumentAiSummarySkeleton />}
      </WithRetry>
    </InstrumentScreenSection>
  );
}

/**
 * `hasConsented` is null when the answer isn't known, which is not the same as false: see `read`.
 */
type SummaryProps = { instrument: Instrument; summary: InstrumentSummary; hasConsented: boolean | null };

/**
 * The card itself. It is rendered only with a summary in hand, so its fields can be read without
 * checks.
 */
function Summary({ instrument, summary, hasConsented }: SummaryProps) {
  const { ticker, shortName, type } = instrument;
  const { preview, sections, timeUpdated, voiceoverUrl } = summary;
  const translate = useTranslate();
  const screenId = useInstrumentScreenId();
  const title = translate('instrument.ai-summary.title-with-ticker', { instrument: shortName });
  // Shared by the three events below, so that ratings, reading times and openings can be matched
  // by instrument and by the summary's timestamp.
  const logged = {
    ...extractInstrumentBaseLoggingProps(instrument),
    instrumentType: type,
    sourceUI: 'instrument',
    summaryTimestamp: timeUpdated,
  };
  // Called directly by `read`, or handed to the disclaimer flyout to be run once the disclaimer is
  // accepted.
  const openSummary = () =>
    void aiAnalysisFlyout.open({
      title,
      disclaimer: translate('instrument.ai-summary.disclaimer'),
      sections,
      analysisType: 'instrument',
      onLogRate: (positiveRating) => AmplitudeLogger.logEvent('instrument-ai-text-summary-rated', { ...logged, positiveRating }),
      onBlur: (screenTimeSeconds) => AmplitudeLogger.logEvent('instrument-ai-text-summary-unfocused', { ...logged, screenTimeSeconds }),
      onDidOpen: () => AmplitudeLogger.logEvent('instrument-ai-text-summary-opened', { ...logged, flyoutSourceUI: 'read-button' }),
    });
  // Who can't be asked isn't kept from reading.
  const read = () =>
    hasConsented === false ? void instrumentAiSummaryDisclaimerFlyout.open({ onDisclaimerAccepted: openSummary }) : openSummary();
  // Shared by both layouts: beside the listen button it is the secondary one, and without a
  // voiceover it stands alone as the primary.
  const readButton = { text: translate('instrument.ai-summary.read'), onPress: read, testID: 'read-summary' };
  return (
    <CoreView gap={15} padding={20} marginHorizontal={InstrumentScreenPaddingHorizontal} borderRadius={20} backgroundColor="altBackground">
      <CoreText.DescriptionLight plain numberOfLines={4}>
        {preview}
      </CoreText.DescriptionLight>
      {voiceoverUrl ? (
        <CoreView flexDirection="row" gap={10}>
          <ListenToSummaryButton screenId={screenId} title={title} imageUri={getInstrumentAvatarUrl(ticker)} uri={voiceoverUrl} />
          <CoreButton.SecondarySmall {...readButton} flex={1} backgroundColor="mainBackground" />
        </CoreView>
      ) : (
        <CoreButton.PrimarySmall {...readButton} backgroundColor="invertedBackground" textColor="invertedText" />
      )}
    </CoreView>
  );
}
