/*
 * Shows the preview of an instrument's AI summary, with a button that opens the full text in a
 * flyout. Three requests feed it: the list of supported tickers comes first, and the summary and
 * the consent are asked for only when the ticker is on it. A customer known not to have consented
 * passes through the disclaimer, which then opens the same text.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { aiAnalysisFlyout } from '@/features/portfolio/aiAnalysisFlyout';
import type { Instrument } from '../instrument';
import { useGetSummarySupportedInstruments } from '../instrumentEndpoints';
import { extractInstrumentBaseLoggingProps } from '../instrumentFacts';
import { InstrumentScreenSection } from '../InstrumentScreenSection';
import { InstrumentScreenPaddingHorizontal } from '../instrumentSections';
import { instrumentAiSummaryDisclaimerFlyout, useGetInstrumentSummary, useGetSummaryDisclaimerConsent } from '../instrumentSummary';

export const InstrumentAiSummarySkeleton = () => (
  <Skeleton.Container>
    <Skeleton.Bone height={180} borderRadius={6} marginHorizontal={InstrumentScreenPaddingHorizontal} />
  </Skeleton.Container>
);

/** What was written about it, for those instruments of which something was. */
export function InstrumentAiSummarySection({ instrument }: { instrument: Instrument }) {
  const { ticker, shortName, type } = instrument;
  const translate = useTranslate();
  const colors = useColors();
  // Undefined while the list is loading, which counts as unsupported: the section takes up no room
  // until it is known to have something to show.
  const isSupported = useGetSummarySupportedInstruments({}).data?.includes(ticker);
  // Null instead of arguments holds the request back, as a hook can't be skipped. The consent
  // below is held back in the same way.
  const { data: summary, isLoadingWithNoData } = useGetInstrumentSummary(isSupported ? { query: { ticker } } : null);
  const { data: hasConsented } = useGetSummaryDisclaimerConsent(isSupported ? {} : null);
  if (!isSupported) return null;
  if (isLoadingWithNoData) return <InstrumentAiSummarySkeleton />;
  // Reached after a failed request as well, in which case the section disappears without a
  // message.
  if (!summary) return null;

  // Used directly by the button and as the callback of the disclaimer, so both ways lead to the
  // same flyout and the same event.
  const openSummary = () =>
    void aiAnalysisFlyout.open({
      title: translate('instrument.ai-summary.title-with-ticker', { instrument: shortName }),
      disclaimer: translate('instrument.ai-summary.disclaimer'),
      sections: summary.sections,
      // Logged once the flyout has opened and not on the press, so somebody who turns back at the
      // disclaimer isn't counted as a reader.
      onDidOpen: () =>
        AmplitudeLogger.logEvent('instrument-ai-text-summary-opened', {
          ...extractInstrumentBaseLoggingProps(instrument),
          instrumentType: type,
          sourceUI: 'instrument',
          summaryTimestamp: summary.timeUpdated,
          flyoutSourceUI: 'read-button',
        }),
    });
  // Who can't be asked isn't kept from reading.
  const read = () =>
    hasConsented === false ? void instrumentAiSummaryDisclaimerFlyout.open({ onDisclaimerAccepted: openSummary }) : openSummary();
  return (
    <InstrumentScreenSection sectionId="aiSummary" title={translate('instrument.section-name.aiSummary')}>
      <CoreView
        gap={15}
        padding={20}
        marginHorizontal={InstrumentScreenPaddingHorizontal}
        borderRadius={20}
        backgroundColor={colors.altBackground}
      >
        <CoreText.DescriptionLight plain numberOfLines={4}>
          {summary.preview}
        </CoreText.DescriptionLight>
        <CoreButton.PrimarySmall text={translate('instrument.ai-summary.read')} onPress={read} testID="read-summary" />
      </CoreView>
    </InstrumentScreenSection>
  );
}
