import { useId } from 'react';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { ReadingWidth } from '@/core/layout/layoutModel';
import { CoreButton, type CoreButtonProps } from './CoreButton';
import { CoreText, type CoreTextProps } from './CoreText';
import type { CoreViewProps } from './CoreView';
import { CoreView } from './CoreView';
import { EdgeFade } from './EdgeFade';
import { useFontScale, useIsTextLarge } from './fontScale';
import { getFooterBottomOffset } from './getFooterBottomOffset';
import type { ColorCode, Paint } from './palettes';
import { useColors } from './theme';
import { useAnnouncement } from './useAnnouncement';

export type BottomActionsProps = {
  primaryButton?: CoreButtonProps;
  secondaryButton?: CoreButtonProps;
  tertiaryButton?: CoreButtonProps;
  /** The first two buttons side by side. */
  horizontal?: boolean;
  /** The page's own margin, where it isn't the usual one. */
  paddingHorizontal?: number;
  description?: string;
  descriptionColor?: Paint;
  descriptionNumberOfLines?: number;
  /** Keeps room for that many lines: keys above it would move under the finger that types. */
  descriptionMinimumLines?: number;
  finePrint?: string;
  finePrintColor?: Paint;
  finePrintNumberOfLines?: number;
  onFinePrintLinkPress?: CoreTextProps['onLinkPress'];
  backgroundColor?: ColorCode;
  /** Whether the content fades into the panel; without it, the panel has a straight edge. */
  backgroundGradient?: boolean;
  onLayout?: CoreViewProps['onLayout'];
  testID?: string;
};

const TertiaryButtonText = (props: CoreTextProps) => (
  <CoreText.Master {...props} fontSize={15} weight={500} color="text1" lineHeight={30} />
);

const FADE_HEIGHT = 24;
/** Of a compact description. */
const LINE_HEIGHT = 20;

/** The main buttons of a screen or flyout, at its bottom edge. */
export function BottomActions({
  primaryButton,
  secondaryButton,
  tertiaryButton,
  horizontal,
  paddingHorizontal = 20,
  description,
  descriptionColor,
  descriptionNumberOfLines,
  descriptionMinimumLines = 0,
  finePrint,
  finePrintColor,
  finePrintNumberOfLines,
  onFinePrintLinkPress,
  backgroundColor,
  backgroundGradient = true,
  onLayout,
  testID,
}: BottomActionsProps) {
  const colors = useColors();
  const insets = useContainerSafeAreaInsets();
  const background = backgroundColor ?? colors.mainBackground;
  const isTextLarge = useIsTextLarge();
  const fontScale = useFontScale();
  const isRow = horizontal && !isTextLarge;
  const flex = isRow ? 1 : undefined;
  const descriptionId = useId();
  // What the press costs, or what it still needs. One is for browsers, the other for phones.
  const words = description && { 'aria-describedby': descriptionId, accessibilityHint: description.replace(/<[^>]*>/g, '') };
  const isProblem = descriptionColor !== undefined;
  useAnnouncement(isProblem ? description : undefined);
  const buttons = [
    primaryButton && <CoreButton.Primary key="primary" flex={flex} {...words} {...primaryButton} />,
    secondaryButton && <CoreButton.Secondary key="secondary" flex={flex} {...secondaryButton} />,
  ];
  return (
    <CoreView onLayout={onLayout} testID={testID} paddingTop={backgroundGradient ? FADE_HEIGHT : 0} pointerEvents="box-none">
      {backgroundGradient && <EdgeFade color={background} top={0} left={0} right={0} height={FADE_HEIGHT} />}
      <CoreView
        backgroundColor={background}
        paddingTop={backgroundGradient ? 0 : 12}
        paddingBottom={getFooterBottomOffset(insets)}
        paddingHorizontal={paddingHorizontal}
      >
        <CoreView width="100%" maxWidth={ReadingWidth - 2 * paddingHorizontal} alignSelf="center" gap={10}>
          {description ? (
            <CoreView minHeight={descriptionMinimumLines * LINE_HEIGHT * fontScale} justifyContent="flex-end" marginBottom={2}>
              <CoreText.DescriptionLight
                key={String(isProblem)}
                id={descriptionId}
                role={isProblem ? 'alert' : undefined}
                lineHeight="compact"
                textAlign="center"
                color={descriptionColor ?? 'text2'}
                numberOfLines={descriptionNumberOfLines}
              >
                {description}
              </CoreText.DescriptionLight>
            </CoreView>
          ) : null}
          {(primaryButton || secondaryButton) && (
            <CoreView flexDirection={isRow ? 'row' : 'column'} gap={10}>
              {/* Whoever goes from one to the next by key or by ear does so in the order in which they are seen. */}
              {isRow ? buttons.toReversed() : buttons}
            </CoreView>
          )}
          {tertiaryButton && <CoreButton.TextMedium TextComponent={TertiaryButtonText} textColor="text1" {...tertiaryButton} />}
          {finePrint ? (
            <CoreText.FinePrint
              lineHeight="compact"
              textAlign="center"
              color={finePrintColor ?? 'text2'}
              numberOfLines={finePrintNumberOfLines}
              onLinkPress={onFinePrintLinkPress}
            >
              {finePrint}
            </CoreText.FinePrint>
          ) : null}
        </CoreView>
      </CoreView>
    </CoreView>
  );
}
