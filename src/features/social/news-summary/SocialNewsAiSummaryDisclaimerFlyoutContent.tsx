import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { BottomActions } from '@/core/ui/BottomActions';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useSetSummaryDisclaimerConsent } from '@/features/instruments/instrumentSummary';

type Props = FlyoutContentProps<{ onDisclaimerAccepted: () => void }>;

export function SocialNewsAiSummaryDisclaimerFlyoutContent({ close, onDisclaimerAccepted }: Props) {
  const translate = useTranslate();
  const { execute, isLoading } = useSetSummaryDisclaimerConsent();
  const accept = async () => {
    const result = await execute({});
    if (!result.ok) return result.error.handle();
    close();
    onDisclaimerAccepted();
  };
  return (
    <CoreView>
      <CoreText.ContentLight marginHorizontal={20} testID="ai-news-summary-disclaimer-text">
        {translate('social.news-summarizer.disclaimer')}
      </CoreText.ContentLight>
      <BottomActions
        primaryButton={{
          text: translate('UIControls.iUnderstand'),
          loading: isLoading,
          onPress: accept,
          testID: 'ai-news-summary-disclaimer-ok-button',
        }}
      />
    </CoreView>
  );
}
