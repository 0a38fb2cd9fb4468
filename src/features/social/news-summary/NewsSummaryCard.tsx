import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { Icon } from '@/core/ui/Icon';
import { Skeleton } from '@/core/ui/Skeleton';
import { uniq } from '@/core/util/collections';
import { useTimeReached } from '@/core/util/timers';
import { ListenToSummaryButton } from '@/features/instruments/ListenToSummaryButton';
import { type NewsSummary, useGetNewsSummaryDisclaimerConsent, useGetSocialNewsSummary } from '../newsSummary';
import { useSocialFeatureFlagsStore } from '../socialFeatureFlags';
import { socialNewsAiSummaryDisclaimerFlyout, socialNewsAiSummaryFlyout } from './newsSummaryFlyouts';

const layout = { marginHorizontal: 20, marginTop: 15, marginBottom: 5, borderRadius: 20 };

/** The news in three lines, for as long as they are news. */
export function NewsSummaryCard() {
  const isVisible = useSocialFeatureFlagsStore(({ isGeneralNewsSummaryVisible }) => isGeneralNewsSummaryVisible);
  const { data: summary, error } = useGetSocialNewsSummary(isVisible ? {} : null);
  const isOld = useTimeReached(summary?.timeExpiring);
  if (!isVisible || isOld || (error && !summary)) return null;
  return summary ? <Card summary={summary} /> : <Skeleton.Bone {...layout} height={180} />;
}

function Card({ summary }: { summary: NewsSummary }) {
  const { preview, sections, timeGenerated, voiceoverUrl } = summary;
  const translate = useTranslate();
  const time = useDateFormatter('00:00')(timeGenerated);
  // Known by the time that it is asked for below.
  useGetNewsSummaryDisclaimerConsent({});
  const title = translate('social.news-summary.title', { time }) ?? '';
  const sourcesCount = uniq(sections.flatMap(({ items }) => items.flatMap(({ sourceArticleIds }) => sourceArticleIds))).length;
  // Beside each other, or, where they would be too narrow for their texts, one above the other.
  const place = { flexDirection: 'row', flexGrow: 1, flexBasis: useIsTextLarge() ? '100%' : 0 } as const;
  const openSummary = () => void socialNewsAiSummaryFlyout.open({ title });
  const read = async () => {
    const consent = await useGetNewsSummaryDisclaimerConsent.execute({});
    if (consent.ok && consent.data === false) void socialNewsAiSummaryDisclaimerFlyout.open({ onDisclaimerAccepted: openSummary });
    else openSummary();
  };
  return (
    <CoreView {...layout} padding={15} gap={10} backgroundColor="altBackground" testID="news-summary">
      <CoreRow flexWrap="wrap" justifyContent="space-between" columnGap={8}>
        <CoreRow flexShrink={1} gap={8}>
          <Icon name="actions-utilities-ai-star" size={20} color="text1" />
          <CoreText.ContentStrong role="heading" lineHeight="compact" flexShrink={1}>
            {title}
          </CoreText.ContentStrong>
        </CoreRow>
        <CoreText.Caption lineHeight="compact" color="text2">
          {translate('social.news-summary.by-ai', { count: String(sourcesCount) })}
        </CoreText.Caption>
      </CoreRow>
      <CoreText.DescriptionLight plain>{preview}</CoreText.DescriptionLight>
      <CoreView flexDirection="row" flexWrap="wrap" gap={10}>
        {voiceoverUrl !== '' && (
          <CoreView {...place}>
            <ListenToSummaryButton
              screenId="social-news"
              title={title}
              imageUri=""
              uri={voiceoverUrl}
              testID="ai-social-news-listen-button"
            />
          </CoreView>
        )}
        <CoreView {...place}>
          <CoreButton.SecondarySmall
            flex={1}
            paddingHorizontal={10}
            text={translate('instrument.ai-summary.read')}
            backgroundColor="mainBackground"
            onPress={read}
            testID="ai-social-news-read-button"
          />
        </CoreView>
      </CoreView>
    </CoreView>
  );
}
