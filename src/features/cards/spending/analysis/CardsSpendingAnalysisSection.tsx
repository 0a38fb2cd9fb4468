import { createContext, useContext } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { showNamedAlert } from '@/core/ui/components/alerts';
import { copyToClipboard } from '@/core/ui/components/copyToClipboard';
import { ensureHasNetworkConnection } from '@/core/ui/components/ensureHasNetworkConnection';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { useOneAtATime } from '@/core/util/hooks';
import { AiSummaryContainerBackground } from '@/features/portfolio/AiSummaryContainerBackground';
import {
  type SpendingAnalysis,
  useGenerateCardsSpendingAnalysis,
  useGetCardsSpendingAnalysis,
  useGetCardsSpendingAnalysisFeatureFlags,
} from '../../spendingAnalysisEndpoints';
import { CardsSectionTitle } from '../CardsSectionTitle';
import { ExpiresInText } from './ExpiresInText';
import { cardsSpendingAnalysisDisclaimerFlyout, cardsSpendingAnalysisFlyout } from './spendingAnalysisFlyouts';
import { useGetCardsSpendingAnalysisWithRevalidation } from './useSpendingAnalysis';

/** What the month's card payments come to, in words. Nothing where it isn't offered. */
export function CardsSpendingAnalysisSection() {
  const t = useTranslate();
  const isEnabled = useGetCardsSpendingAnalysisFeatureFlags({}).data?.isSpendingAnalysisEnabled === true;
  const { data, error, isLoading, refresh } = useGetCardsSpendingAnalysisWithRevalidation(isEnabled ? {} : null);
  if (!isEnabled) return null;
  const analysis = data?.spendingAnalysis;
  return (
    <CoreView testID="spending-analysis-section">
      <CardsSectionTitle text={t('cards.spending-analysis.title')} />
      {data ? (
        analysis ? (
          <>
            <CardsSpendingAnalysisPreview analysis={analysis} />
            <ExpiresInText expirationTimestamp={analysis.timeExpiring} />
          </>
        ) : (
          <Offer consentAccepted={data.consentAccepted} />
        )
      ) : error ? (
        <Retry flex="unset" onRetry={refresh} isLoading={isLoading} />
      ) : (
        <Skeleton.Bone width="100%" height={110} borderRadius={20} />
      )}
    </CoreView>
  );
}

function Offer({ consentAccepted }: { consentAccepted: boolean }) {
  return (
    <CoreView padding={15} gap={12} borderRadius={20} backgroundColor="altBackground" alignItems="flex-start">
      <CoreText.DescriptionLight color="text2" lineHeight="compact">
        {useTranslate()('cards.spending-analysis.offer')}
      </CoreText.DescriptionLight>
      <CardsSpendingAnalysisGenerate consentAccepted={consentAccepted} />
    </CoreView>
  );
}

export function CardsSpendingAnalysisGenerate({ consentAccepted }: { consentAccepted: boolean }) {
  const t = useTranslate();
  const isLoading = useGenerateCardsSpendingAnalysis.useIsLoading();
  const generate = useOneAtATime(async () => {
    const result = await useGenerateCardsSpendingAnalysis.execute({});
    if (result.ok) return;
    // It may have been written all the same.
    if (isOutcomeUnknown(result.error)) await useGetCardsSpendingAnalysis.execute({}, { staleAfterMs: 0 });
    if (useGetCardsSpendingAnalysis.getData({})?.spendingAnalysis) return;
    showNamedAlert(t('cards.spending-analysis.label.generate'), result.error.handle);
  });
  const press = () => {
    if (!ensureHasNetworkConnection()) return;
    if (consentAccepted) void generate();
    else void cardsSpendingAnalysisDisclaimerFlyout.open({ onDisclaimerAccepted: () => void generate() });
  };
  return (
    <CoreButton.SecondarySmall
      alignSelf="flex-start"
      text={t('cards.spending-analysis.label.generate')}
      icon="actions-utilities-ai-star"
      loading={isLoading}
      onPress={press}
      testID="generate-spending-analysis"
    />
  );
}

const AnalysisContext = createContext<SpendingAnalysis | null>(null);

export const CardsSpendingAnalysisPreview = ({ analysis }: { analysis: SpendingAnalysis }) => (
  <AnalysisContext.Provider value={analysis}>
    <AiSummaryContainerBackground borderRadius={20} paddingTop={20} paddingHorizontal={20} paddingBottom={20} ContentComponent={Preview} />
  </AnalysisContext.Provider>
);

function Preview() {
  const t = useTranslate();
  const { id, preview, sections, timeExpiring } = useContext(AnalysisContext)!;
  const open = useOneAtATime(() => ask(cardsSpendingAnalysisFlyout, { id, sections, timeExpiring }));
  const copy = () => {
    copyToClipboard(preview);
    AmplitudeLogger.logEvent('ai-text-copied', { analysisType: 'spending', copyType: 'preview' });
  };
  return (
    <CoreView gap={12} alignItems="flex-start">
      <CoreView onPress={open} onLongPress={copy}>
        <CoreText.DescriptionRegular plain lineHeight="compact" numberOfLines={4}>
          {preview}
        </CoreText.DescriptionRegular>
      </CoreView>
      <CoreButton.PrimarySmall
        alignSelf="flex-start"
        text={t('cards.spending-analysis.read')}
        backgroundColor="text1"
        textColor="mainBackground"
        onPress={open}
        testID="read-spending-analysis"
      />
    </CoreView>
  );
}
