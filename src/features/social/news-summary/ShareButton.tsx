import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { AiFlyoutShareButton } from '@/core/ui/components/AiFlyoutShareButton';
import { shareAiSections } from '@/core/ui/components/shareAiSections';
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
