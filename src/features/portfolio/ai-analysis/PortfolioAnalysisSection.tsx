import { memo, useEffect, useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import { Retry } from '@/core/ui/Retry';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { callAt } from '@/core/util/timers';
import { useGetPortfolioAnalysis } from '../aiAnalysisEndpoints';
import { AiSectionSkeleton } from './aiAnalysisParts';
import { PortfolioAnalysisSectionContent } from './PortfolioAnalysisSectionContent';

export const PortfolioAnalysisSectionMinHeight = 65;
const RETRY_HEIGHT = 130;
const OFFER_HEIGHT = 122;
/** An answer may still hold the analysis that has just expired. */
const LEAST_PAUSE = 30 * Time.SECOND;

/** As high as the offer of one. */
const Placeholder = () => (
  <CoreView minHeight={useHeightWithText(OFFER_HEIGHT, 60)}>
    <AiSectionSkeleton />
  </CoreView>
);

/** The analysis in the list of an account's holdings. */
export const PortfolioAnalysisSection = memo(function PortfolioAnalysisSection({ onLayout }: Pick<CoreViewProps, 'onLayout'>) {
  const translate = useTranslate();
  const { data, error, isLoading, isLoadingWithNoData, refresh } = useGetPortfolioAnalysis({});
  const timeExpiring = data?.analysis?.timeExpiring;
  const lastRefresh = useRef(0);
  useEffect(() => {
    if (timeExpiring === undefined) return;
    return callAt(Math.max(timeExpiring, lastRefresh.current + LEAST_PAUSE), () => {
      lastRefresh.current = ServerTime.now();
      void refresh();
    });
    // oxlint-disable-next-line react/exhaustive-deps -- one timer for each answer
  }, [data]);
  if (error && !data) {
    return (
      <Retry
        flex="unset"
        minHeight={RETRY_HEIGHT}
        message={translate('UIControls.missingData')}
        isLoading={isLoading}
        onRetry={refresh}
        onLayout={onLayout}
      />
    );
  }
  return (
    <CoreView
      marginHorizontal={20}
      marginBottom={15}
      minHeight={PortfolioAnalysisSectionMinHeight}
      onLayout={onLayout}
      testID="portfolio-analysis-section"
    >
      <CoreAnimations.FadeInOut condition={!isLoadingWithNoData} FalseComponent={Placeholder} fadeOutDuration={0}>
        {data && <PortfolioAnalysisSectionContent analysisState={data} />}
      </CoreAnimations.FadeInOut>
    </CoreView>
  );
});
