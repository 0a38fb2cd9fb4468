/*
 * Shares all sections of an analysis on a press and logs the event at once, without waiting for
 * the sharing to finish.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { AiAnalysisFlyoutParams } from '../aiAnalysisFlyout';
import { AiFlyoutShareButton } from '../AiFlyoutShareButton';
import { shareAiSections } from '../shareAiSections';

export function ShareAiAnalysisButton({ sections, analysisType }: AiAnalysisFlyoutParams) {
  const share = () => {
    void shareAiSections(sections);
    AmplitudeLogger.logEvent('ai-text-copied', { analysisType, copyType: 'full' });
  };
  return <AiFlyoutShareButton onPress={share} />;
}
