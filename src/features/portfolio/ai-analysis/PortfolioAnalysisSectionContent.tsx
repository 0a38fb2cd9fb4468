import { createContext, useContext } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useOneAtATime } from '@/core/util/hooks';
import {
  type PortfolioAnalysis,
  type PortfolioAnalysisState,
  useGeneratePortfolioAnalysis,
  useGetPortfolioAnalysis,
} from '../aiAnalysisEndpoints';
import { aiAnalysisFlyout } from '../aiAnalysisFlyout';
import { AiSummaryContainerBackground } from '../AiSummaryContainerBackground';
import { AiAnalysisButton } from './AiAnalysisButton';
import { useAiAnalysisExpirationText } from './portfolioAnalysis';
import { portfolioAnalysisDisclaimerFlyout } from './portfolioAnalysisDisclaimerFlyout';

const analysisType = 'portfolio';

const StateContext = createContext<PortfolioAnalysisState>({ consentAccepted: false });

/** A generated analysis of the whole portfolio, or the offer to have one written. */
export const PortfolioAnalysisSectionContent = ({ analysisState }: { analysisState: PortfolioAnalysisState }) => (
  <StateContext.Provider value={analysisState}>
    <AiSummaryContainerBackground borderRadius={20} paddingTop={15} paddingHorizontal={15} paddingBottom={15} ContentComponent={Content} />
  </StateContext.Provider>
);

function Content() {
  const { analysis, consentAccepted } = useContext(StateContext);
  return analysis ? <Preview analysis={analysis} /> : <Offer hasConsented={consentAccepted} />;
}

function Offer({ hasConsented }: { hasConsented: boolean }) {
  const translate = useTranslate();
  // Whoever started it, one is written at a time.
  const isLoading = useGeneratePortfolioAnalysis.useIsLoading();
  const generate = useOneAtATime(async () => {
    const result = await useGeneratePortfolioAnalysis.execute({});
    if (result.ok) return;
    // It may have been written all the same.
    if (isOutcomeUnknown(result.error)) await useGetPortfolioAnalysis.execute({}, { staleAfterMs: 0 });
    if (useGetPortfolioAnalysis.getData({})?.analysis) return;
    result.error.handle();
  });
  const press = () =>
    hasConsented ? void generate() : void portfolioAnalysisDisclaimerFlyout.open({ onDisclaimerAccepted: () => void generate() });
  return (
    <CoreView gap={12}>
      <CoreText.DescriptionLight color="text2" lineHeight="compact">
        {translate('portfolio-analysis.offer')}
      </CoreText.DescriptionLight>
      <AiAnalysisButton
        id="portfolio"
        isLoading={isLoading}
        text={translate('portfolio-analysis.generate')}
        icon="actions-utilities-ai-star"
        onPress={press}
      />
    </CoreView>
  );
}

function Preview({ analysis }: { analysis: PortfolioAnalysis }) {
  const { id, preview, sections, timeExpiring, timeGenerated } = analysis;
  const translate = useTranslate();
  const props = { id, timeGenerated };
  const open = () =>
    void aiAnalysisFlyout.open({
      title: translate('portfolio-analysis.title'),
      disclaimer: translate('portfolio-analysis.disclaimer'),
      sections,
      analysisType,
      onDidOpen: () => AmplitudeLogger.logEvent('portfolio-analysis-opened', props),
      onLogRate: (positiveRating) => AmplitudeLogger.logEvent('portfolio-analysis-rated', { ...props, positiveRating }),
      onBlur: (screenTimeSeconds) => AmplitudeLogger.logEvent('portfolio-analysis-unfocused', { ...props, screenTimeSeconds }),
    });
  return (
    <CoreView gap={12}>
      <CoreText.DescriptionRegular plain numberOfLines={4}>
        {preview}
      </CoreText.DescriptionRegular>
      <CoreText.FinePrint color="text2" lineHeight="compact">
        {translate('portfolio-analysis.written-by-ai', { time: useAiAnalysisExpirationText(timeExpiring) })}
      </CoreText.FinePrint>
      <CoreButton.SecondarySmall hug={false} text={translate('portfolio-analysis.read')} onPress={open} testID="read-portfolio-analysis" />
    </CoreView>
  );
}
