/*
 * Draws a story's texts and its one or two buttons. Texts that the page lacks are left out, and
 * each button gets its label, loading state and press from the page's own data. The whole block is
 * measured through onLayout, buttons included, because the full-screen layout sizes its gradient
 * by that height.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useContainerDimensions } from '@/core/layout/container';
import { BottomActions } from '@/core/ui/BottomActions';
import type { CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import type { ColorCode } from '@/core/ui/palettes';
import { ThemeOverride, useColors } from '@/core/ui/theme';
import { getColorFromString } from '../plugs/GenericPlugContent';
import { usePlugNavigation } from '../plugs/usePlugNavigation';
import type { StoryPage } from '../plugSchemas';
import { usePlugTranslate } from '../plugTexts';

/**
 * The limit itself still counts as small: a width of 350 gives a title of 22, and 351 gives 27.
 */
const SMALL_PHONE_WIDTH = 350;

type Props = Pick<CoreViewProps, 'onLayout'> & { page: StoryPage; onClose: () => void };

export function StoryTextAndBottomActions({ page, onClose, onLayout }: Props) {
  // Read outside the light theme that wraps the buttons, so their background is resolved in the
  // page's theme; calling the hook inside would resolve it in the light one.
  const colors = useColors();
  const translate = usePlugTranslate();
  const isSmall = useContainerDimensions().width <= SMALL_PHONE_WIDTH;
  const { caption, title, subtitle, finePrint } = page;
  return (
    <CoreView onLayout={onLayout}>
      <CoreView margin={20} gap={5}>
        {caption && <CoreText.Caption color={colors.text1}>{translate(caption, page.captionParams)}</CoreText.Caption>}
        {title && (
          <CoreText.Heading role="heading" lineHeight="compact" fontSize={isSmall ? 22 : 27}>
            {translate(title, page.titleParams)}
          </CoreText.Heading>
        )}
        {subtitle && (
          <CoreText.ContentLight lineHeight="compact" fontSize={isSmall ? 15 : 17}>
            {translate(subtitle, page.subtitleParams)}
          </CoreText.ContentLight>
        )}
        {finePrint && (
          <CoreText.FinePrint lineHeight="compact" color={colors.text1}>
            {translate(finePrint, page.finePrintParams)}
          </CoreText.FinePrint>
        )}
      </CoreView>
      <ThemeOverride themeName="light">
        {/* On the page's own ground, which is there already where it names none. */}
        <StoryButtons
          page={page}
          onClose={onClose}
          backgroundColor={getColorFromString(colors, page.backgroundColor) ?? colors.transparent}
        />
      </ThemeOverride>
    </CoreView>
  );
}

/**
 * Both button hooks run on each render, whether or not the page has the buttons, which keeps the
 * order of hooks fixed.
 */
function StoryButtons({ page, onClose, backgroundColor }: Omit<Props, 'onLayout'> & { backgroundColor: ColorCode }) {
  return (
    <BottomActions
      backgroundColor={backgroundColor}
      backgroundGradient={false}
      horizontal={page.horizontalButtons}
      primaryButton={useStoryButton('primary', page, onClose)}
      secondaryButton={useStoryButton('secondary', page, onClose)}
    />
  );
}

function useStoryButton(rank: 'primary' | 'secondary', page: StoryPage, onClose: () => void): CoreButtonProps | undefined {
  // The rank picks the field: 'primary' reads primaryButton. It may be undefined, which is why the
  // next uses are guarded.
  const button = page[`${rank}Button`];
  const translate = usePlugTranslate();
  const { execute, isLoading } = usePlugNavigation(button?.navigation, onClose);
  const onPress = () => {
    // Logged before the navigation starts, so the press is recorded even when the navigation
    // fails.
    AmplitudeLogger.logEvent(`story-${rank}-button-press`, { name: page.name });
    void execute();
  };
  // A missing button comes back as undefined, so no empty button is described to BottomActions.
  return button && { text: translate(button.text, button.textParams), loading: isLoading, onPress };
}
