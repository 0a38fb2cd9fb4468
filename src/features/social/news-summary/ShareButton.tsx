import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { AiFlyoutShareButton } from '@/features/portfolio/AiFlyoutShareButton';
import { shareAiSections } from '@/features/portfolio/shareAiSections';
import { useGetSocialNewsSummary } from '../newsSummary';

export function ShareButton() {
  const sections = useGetSocialNewsSummary({}).data?.sections;
  const share = () => {
    if (!sections) return;
    shareAiSections(sections);
    AmplitudeLogger.logEvent('ai-text-copied', { analysisType: 'social-news', copyType: 'full' });
  };
  return <AiFlyoutShareButton onPress={share} />;
}
