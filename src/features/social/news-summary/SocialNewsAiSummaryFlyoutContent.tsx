import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { AiRating } from '@/core/ui/components/AiRating';
import { copyToClipboard } from '@/core/ui/components/copyToClipboard';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { useEventCallback } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import { useGetSocialNewsSummary } from '../newsSummary';
import { Section } from './Section';
import { SocialNewsSummariesAmplitudeLogger } from './socialNewsSummariesAmplitudeLogger';

function copy(text: string): void {
  copyToClipboard(text);
  AmplitudeLogger.logEvent('ai-text-copied', { analysisType: 'social-news', copyType: 'bullet' });
}

/** The news, whole, with the posts that they come from. */
export function SocialNewsAiSummaryFlyoutContent() {
  const translate = useTranslate();
  const safeArea = useContainerSafeAreaInsets();
  const { data: summary } = useGetSocialNewsSummary({});
  const log = useEventCallback((event: string, facts: object) =>
    SocialNewsSummariesAmplitudeLogger.logEvent(`social-news-ai-text-summary-${event}`, {
      ...facts,
      summaryTimestamp: summary?.timeGenerated ?? 0,
    }),
  );
  const measure = useEventCallback((event: string) => {
    const since = Date.now();
    return () => log(event, { screenTimeSeconds: (Date.now() - since) / Time.SECOND });
  });
  useFocusEffect(() => measure('unfocused'), [measure]);
  useEffect(() => measure('closed'), [measure]);
  if (!summary) return null;
  return (
    <CoreView gap={25} paddingHorizontal={20} paddingBottom={getFooterBottomOffset(safeArea)}>
      <CoreView padding={15} borderRadius={12} backgroundColor="altBackground">
        <CoreText.FinePrint color="text2" lineHeight="compact">
          {translate('social.news-summarizer.disclaimer')}
        </CoreText.FinePrint>
      </CoreView>
      {summary.sections.map((section) => (
        <Section key={section.id} section={section} selectable={false} onItemLongPress={copy} />
      ))}
      <AiRating onRate={(positiveRating) => log('rated', { positiveRating })} />
    </CoreView>
  );
}
