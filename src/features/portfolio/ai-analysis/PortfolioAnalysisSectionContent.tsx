import { createContext, useContext } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { EndpointError } from '@/core/api/endpointTypes';
import { useTranslate } from '@/core/l10n/useTranslate';
import { showNamedAlert } from '@/core/ui/components/alerts';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useOneAtATime } from '@/core/util/hooks';
import type { Result } from '@/core/util/result';
import { type PortfolioAnalysis, useGeneratePortfolioAnalysis, useGetPortfolioAnalysis } from '../aiAnalysisEndpoints';
import { aiAnalysisFlyout } from '../aiAnalysisFlyout';
import { AiSummaryContainerBackground } from '../AiSummaryContainerBackground';
import { AiAnalysisButton } from './AiAnalysisButton';
import { useAiAnalysisExpirationText } from './portfolioAnalysis';
import { portfolioAnalysisDisclaimerFlyout } from './portfolioAnalysisDisclaimerFlyout';

type State = { analysis?: PortfolioAnalysis };

/** What is analysed, and by which endpoints. */
type Analysed = {
  /** Names it in what is logged. */
  type: 'portfolio' | 'personal-pie' | 'social-pie';
  payload: object;
  useGet: { execute(payload: object, options: { staleAfterMs: 0 }): Promise<unknown>; getData(payload: object): State | null };
  useGenerate: { execute(payload: object): Promise<Result<unknown, EndpointError>>; useIsLoading(payload?: object): boolean };
};

const portfolio: Analysed = {
  type: 'portfolio',
  payload: {},
  useGet: useGetPortfolioAnalysis,
  useGenerate: useGeneratePortfolioAnalysis,
};

const StateContext = createContext<State & { of: Analysed }>({ of: portfolio });

/** A generated analysis of the whole portfolio or of a pie, or the offer to have one written. */
export const PortfolioAnalysisSectionContent = ({ analysisState, of = portfolio }: { analysisState: State; of?: Analysed }) => (
  <StateContext.Provider value={{ ...analysisState, of }}>
    <AiSummaryContainerBackground borderRadius={20} paddingTop={15} paddingHorizontal={15} paddingBottom={15} ContentComponent={Content} />
  </StateContext.Provider>
);

function Content() {
  const { analysis, of } = useContext(StateContext);
  return analysis ? <Preview analysis={analysis} type={of.type} /> : <Offer {...of} />;
}

function Offer({ type, payload, useGet, useGenerate }: Analysed) {
  const translate = useTranslate();
  const suffix = type === 'portfolio' ? '' : '.pie';
  // Whoever started it, one is written at a time.
  const isLoading = useGenerate.useIsLoading(payload);
  const generate = useOneAtATime(async () => {
    const result = await useGenerate.execute(payload);
    if (result.ok) return;
    // It may have been written all the same.
    if (isOutcomeUnknown(result.error)) await useGet.execute(payload, { staleAfterMs: 0 });
    if (useGet.getData(payload)?.analysis) return;
    showNamedAlert(translate(`portfolio-analysis.generate${suffix}`), result.error.handle);
  });
  // One consent holds for all.
  const press = () =>
    useGetPortfolioAnalysis.getData({})?.consentAccepted
      ? void generate()
      : void portfolioAnalysisDisclaimerFlyout.open({ onDisclaimerAccepted: () => void generate() });
  return (
    <CoreView gap={12}>
      <CoreText.DescriptionLight color="text2" lineHeight="compact">
        {translate(`portfolio-analysis.offer${suffix}`)}
      </CoreText.DescriptionLight>
      <AiAnalysisButton
        id={type}
        isLoading={isLoading}
        text={translate(`portfolio-analysis.generate${suffix}`)}
        icon="actions-utilities-ai-star"
        onPress={press}
      />
    </CoreView>
  );
}

function Preview({ analysis, type }: { analysis: PortfolioAnalysis; type: Analysed['type'] }) {
  const { id, preview, sections, timeExpiring, timeGenerated } = analysis;
  const translate = useTranslate();
  const props = { id, timeGenerated };
  const open = () =>
    void aiAnalysisFlyout.open({
      title: translate('portfolio-analysis.title'),
      disclaimer: translate(type === 'social-pie' ? 'instrument.ai-summary.disclaimer' : 'portfolio-analysis.disclaimer'),
      sections,
      analysisType: type,
      onDidOpen: () => AmplitudeLogger.logEvent(`${type}-analysis-opened`, props),
      onLogRate: (positiveRating) => AmplitudeLogger.logEvent(`${type}-analysis-rated`, { ...props, positiveRating }),
      onBlur: (screenTimeSeconds) => AmplitudeLogger.logEvent(`${type}-analysis-unfocused`, { ...props, screenTimeSeconds }),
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
