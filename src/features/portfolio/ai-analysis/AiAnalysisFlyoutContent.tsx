import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useFocusEffect } from '@/core/layout/screenFocus';
import type { AiSections } from '@/core/schemas/aiSections';
import { AiRating } from '@/core/ui/components/AiRating';
import { copyToClipboard } from '@/core/ui/components/copyToClipboard';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { useEventCallback } from '@/core/util/hooks';
import { Bullet } from '@/core/util/symbols';
import { Time } from '@/core/util/time';
import type { AiAnalysisFlyoutParams } from '../aiAnalysisFlyout';

export function AiAnalysisFlyoutContent({ disclaimer, sections, analysisType, onLogRate, onBlur }: AiAnalysisFlyoutParams) {
  const leave = useEventCallback(onBlur);
  useFocusEffect(() => {
    const since = Date.now();
    return () => leave((Date.now() - since) / Time.SECOND);
  }, [leave]);
  const copy = (text: string) => {
    copyToClipboard(text);
    AmplitudeLogger.logEvent('ai-text-copied', { analysisType, copyType: 'bullet' });
  };
  return (
    <CoreView gap={20} paddingHorizontal={20} paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      <CoreView padding={15} borderRadius={12} backgroundColor="altBackground">
        <CoreText.FinePrint color="text2" lineHeight="compact">
          {disclaimer}
        </CoreText.FinePrint>
      </CoreView>
      {sections.map((section, index) => (
        <Section key={index} section={section} onItemLongPress={copy} />
      ))}
      <AiRating onRate={onLogRate} />
    </CoreView>
  );
}

type SectionProps = { section: AiSections[number]; onItemLongPress: (text: string) => void };

function Section({ section: { headline, items, highlighted, isBordered }, onItemLongPress }: SectionProps) {
  const box = highlighted || isBordered ? { padding: 15, borderRadius: 12 } : undefined;
  return (
    <CoreView
      gap={8}
      {...box}
      backgroundColor={highlighted ? 'altBackground' : undefined}
      borderWidth={isBordered ? 1 : 0}
      borderColor="stroke"
    >
      {headline && (
        <CoreText.ContentTitle plain role="heading" lineHeight="compact">
          {headline}
        </CoreText.ContentTitle>
      )}
      {items.map(({ type, text }, index) => (
        <CoreView key={index} flexDirection="row" gap={8} noPressFeedback onLongPress={() => onItemLongPress(text)}>
          {type === 'bullet' && <CoreText.DescriptionLight>{Bullet}</CoreText.DescriptionLight>}
          <CoreText.DescriptionLight plain flex={1}>
            {text}
          </CoreText.DescriptionLight>
        </CoreView>
      ))}
    </CoreView>
  );
}
