/*
 * Draws the two bars that can stand at the bottom of the window, the row of main tabs and the call
 * to action. Their heights are exported beside them because the frame has to subtract them from
 * the page. The tabs get their height as a prop, while the call to action asks the same hook as
 * the frame, so that both count with the same number.
 */
import { type Ref, useState } from 'react';
import type { ViewInstance } from 'react-native';
import { AppFooterHeightMobile, AppFooterHeightTablet, AppHeaderTabsMaxWidth } from '@/core/layout/appHeader';
import type { TabHandle } from '@/core/layout/tabs';
import { TabletLayoutDimensionsConstraint } from '@/core/layout/windowThresholds';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { MostFontScaleInBars, useHeightWithText, useIsTextLarge } from '@/core/ui/fontScale';
import { HorizontalSeparator } from '@/core/ui/separators';
import { appArch } from '@/core/util/appArch';
import { useArchListener } from '@/core/util/arch';
import { MainTabButton } from './MainTabButton';
import type { CallToAction } from './useCallToAction';

/**
 * The threshold itself already counts as a tablet.
 */
export const getFooterTabsHeight = (width: number): number =>
  width >= TabletLayoutDimensionsConstraint.minWidth ? AppFooterHeightTablet : AppFooterHeightMobile;

/** The bar below the main tabs. */
export function FooterTabs({ ref, tabs, height }: { ref?: Ref<ViewInstance>; tabs: readonly TabHandle[]; height: number }) {
  const [hasSeparator, setHasSeparator] = useState(true);
  // Whoever sends these events decides about the line; until the first of them it is shown.
  useArchListener(appArch, 'hideAppFooterSeparator', () => setHasSeparator(false));
  useArchListener(appArch, 'showAppFooterSeparator', () => setHasSeparator(true));
  // The separator is hidden by opacity and not removed, so the buttons below keep their place when
  // it comes and goes.
  return (
    <CoreView ref={ref} height={height} alignItems="center" role="navigation">
      <HorizontalSeparator alignSelf="stretch" opacity={hasSeparator ? 1 : 0} />
      <CoreRow flex={1} width="100%" maxWidth={AppHeaderTabsMaxWidth} justifyContent="space-around" role="tablist">
        {tabs.map((tab) => (
          <MainTabButton key={tab.id} tab={tab} />
        ))}
      </CoreRow>
    </CoreView>
  );
}

export const useCallToActionBarHeight = (): number => useHeightWithText(52);

/** Says what kind of account this is, and leads on. */
export function CallToActionBar({ type, title, button }: CallToAction) {
  const isTextLarge = useIsTextLarge();
  const isPractice = type === 'practice';
  // The title fills what the button leaves and keeps at least 40% of the width, so a long button
  // text shrinks the button first. Large text gets a second line. Without a `button` the title
  // stands alone.
  return (
    <CoreRow
      height={useCallToActionBarHeight()}
      paddingLeft={20}
      paddingRight={12}
      gap={12}
      backgroundColor={isPractice ? 'highlightWarning' : 'highlightBrand'}
      testID={`call-to-action-${type}`}
    >
      <CoreText.DescriptionStrong
        flex={1}
        minWidth="40%"
        numberOfLines={isTextLarge ? 2 : 1}
        maxFontSizeMultiplier={MostFontScaleInBars}
        adjustsFontSizeToFit
        lineHeight="compact"
        color={isPractice ? 'warning' : 'brand'}
      >
        {title}
      </CoreText.DescriptionStrong>
      {button && <CoreButton.PrimaryTiny {...button} flexShrink={1} testID="call-to-action-button" />}
    </CoreRow>
  );
}
