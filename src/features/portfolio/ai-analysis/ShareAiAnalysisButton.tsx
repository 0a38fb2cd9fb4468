import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { AiFlyoutShareButton } from '@/core/ui/components/AiFlyoutShareButton';
import { shareAiSections } from '@/core/ui/components/shareAiSections';
import type { AiAnalysisFlyoutParams } from '../aiAnalysisFlyout';

export function ShareAiAnalysisButton({ sections, analysisType }: AiAnalysisFlyoutParams) {
  const share = () => {
    void shareAiSections(sections);
    AmplitudeLogger.logEvent('ai-text-copied', { analysisType, copyType: 'full' });
  };
  return <AiFlyoutShareButton onPress={share} />;
}
