import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import type { PieAnalysisProps } from '@/features/pies/pieAnalysis';
import {
  useGeneratePortfolioPieAnalysis,
  useGenerateSocialPieAnalysis,
  useGetPortfolioAnalysis,
  useGetPortfolioPieAnalysis,
  useGetSocialPieAnalysis,
} from '../aiAnalysisEndpoints';
import { useIsPortfolioAnalysisEnabled } from './portfolioAnalysis';
import { PortfolioAnalysisSectionContent } from './PortfolioAnalysisSectionContent';

const endpoints = {
  personal: { useGet: useGetPortfolioPieAnalysis, useGenerate: useGeneratePortfolioPieAnalysis },
  social: { useGet: useGetSocialPieAnalysis, useGenerate: useGenerateSocialPieAnalysis },
};

/** Nothing until the service has said whether there is one: the pie's page does without. */
export function PieAnalysisSection({ pieId }: PieAnalysisProps) {
  const translate = useTranslate();
  const kind = typeof pieId === 'number' ? 'personal' : 'social';
  const isEnabled = useIsPortfolioAnalysisEnabled(`${kind}PieAnalysesDisabled`);
  const personal = useGetPortfolioPieAnalysis(isEnabled && typeof pieId === 'number' ? { path: { pieId } } : null);
  const social = useGetSocialPieAnalysis(isEnabled && typeof pieId === 'string' ? { path: { pieId } } : null);
  // It knows whether the customer has agreed already.
  useGetPortfolioAnalysis(isEnabled ? {} : null);
  const state = personal.data ?? social.data;
  if (!state) return null;
  return (
    <CoreView gap={10} marginHorizontal={20} marginVertical={15} testID="pie-analysis-section">
      <CoreText.ContentTitle lineHeight="compact" role="heading">
        {translate('portfolio-analysis.title')}
      </CoreText.ContentTitle>
      <PortfolioAnalysisSectionContent
        analysisState={state}
        of={{ type: `${kind}-pie`, payload: { path: { pieId } }, ...endpoints[kind] }}
      />
    </CoreView>
  );
}
