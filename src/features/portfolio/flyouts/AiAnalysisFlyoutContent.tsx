/*
 * Draws an AI analysis as a box with the disclaimer, followed by its sections, each with an
 * optional headline and its items.
 */
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { AiSections } from '@/core/schemas/aiSections';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { useColors } from '@/core/ui/theme';
import type { AiAnalysisFlyoutParams } from '../aiAnalysisFlyout';

/**
 * The array index serves as key, which is enough here because a Section holds no state of its own
 * that could end up with the wrong neighbour.
 */
export function AiAnalysisFlyoutContent({ disclaimer, sections }: AiAnalysisFlyoutParams) {
  const { altBackground, text2 } = useColors();
  return (
    <CoreView gap={20} paddingHorizontal={20} paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      <CoreView padding={15} borderRadius={12} backgroundColor={altBackground}>
        <CoreText.FinePrint color={text2} lineHeight="compact">
          {disclaimer}
        </CoreText.FinePrint>
      </CoreView>
      {sections.map((section, index) => (
        <Section key={index} {...section} />
      ))}
    </CoreView>
  );
}

/**
 * A bullet is a text of its own beside the item's text, so wrapped lines align with the text and
 * not with the bullet.
 */
function Section({ headline, items, highlighted, isBordered }: AiSections[number]) {
  const { altBackground, stroke } = useColors();
  // Padding and rounded corners come with either a highlight or a border. A section with neither
  // spreads undefined, which adds no props, so its text isn't indented.
  const box = highlighted || isBordered ? { padding: 15, borderRadius: 12 } : undefined;
  return (
    <CoreView
      gap={8}
      {...box}
      backgroundColor={highlighted ? altBackground : undefined}
      borderWidth={isBordered ? 1 : 0}
      borderColor={stroke}
    >
      {headline && (
        <CoreText.ContentTitle plain role="heading" lineHeight="compact">
          {headline}
        </CoreText.ContentTitle>
      )}
      {items.map(({ type, text }, index) => (
        <CoreView key={index} flexDirection="row" gap={8}>
          {type === 'bullet' && <CoreText.DescriptionLight>•</CoreText.DescriptionLight>}
          <CoreText.DescriptionLight plain flex={1}>
            {text}
          </CoreText.DescriptionLight>
        </CoreView>
      ))}
    </CoreView>
  );
}
