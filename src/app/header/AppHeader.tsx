/*
 * Renders a bar of three parts: the account with its value, the tabs when there is more than one
 * besides the search, and the actions. The outer parts have the same flex, which keeps the tabs
 * centred. What is shown depends on the props, on the main tabs and on a store flag that takes the
 * value out of the bar. A call to action has several effects: the practice type recolours the bar,
 * and any type makes the search button compact and replaces the button that switches to practice.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import {
  AppHeaderHeight,
  AppHeaderPaddingHorizontal,
  AppHeaderSideLongContentMaxWidth,
  AppHeaderTabsMaxWidth,
  useAppHeaderStore,
} from '@/core/layout/appHeader';
import { searchTab } from '@/core/layout/mainTabs';
import type { TabHandle } from '@/core/layout/tabs';
import { useWindowSafeAreaInsets } from '@/core/layout/windowMetrics';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { AccountHeaderLeftContent } from '@/features/accounts/AccountHeader';
import { AccountValue } from '@/features/accounts/AccountValue';
import { useSwitchSubSystem } from '@/features/accounts/useSwitchSubSystem';
import { NotificationBellButton } from '@/features/social/NotificationBellButton';
import { MainTabButton, MeasureSearchTime } from '../tabs/MainTabButton';
import { useMainTabs } from '../tabs/mainTabs';
import type { CallToAction } from '../tabs/useCallToAction';
import { AppHeaderSearch } from './AppHeaderSearchButton';

/**
 * The row around the account is 50 + 2 * 4 = 58 high, and its padding of 4 leaves 50 for one line.
 * The value's box is at least as high, so once wrapped it lies outside and is clipped.
 */
const ACCOUNT_HEIGHT = 50;
/**
 * The width that wrapping goes by. With 300 to share, an account of 200 leaves 100, and the value
 * stays and grows to fill it; an account of 230 leaves 70, less than 80, and the value wraps out
 * of sight.
 */
const LEAST_VALUE_WIDTH = 80;
/** Around what the keyboard has reached. */
const FOCUS_RING = 4;

/** Across the top of wide windows: the account, the tabs where there is room for them, and what can be done from anywhere. */
export function AppHeader({ tabs, callToAction }: { tabs: readonly TabHandle[]; callToAction?: CallToAction }) {
  // The top inset goes into both the height and the padding, so the background reaches under it
  // while the content keeps its usual height.
  const { top, left, right } = useWindowSafeAreaInsets();
  // When this is set the value isn't mounted, but its box stays and keeps its place in the row.
  const isValueBelow = useAppHeaderStore((store) => store.isValueBelow);
  const isPractice = callToAction?.type === 'practice';
  // Asks the main tabs, not the `tabs` prop, so the search stays in the header also when the
  // caller passes no tabs.
  const hasSearch = useMainTabs().includes(searchTab);
  // The search has a button of its own.
  const tabsInHeader = tabs.filter((tab) => tab !== searchTab);
  return (
    <CoreRow
      height={AppHeaderHeight + top}
      paddingTop={top}
      paddingLeft={AppHeaderPaddingHorizontal + left}
      paddingRight={AppHeaderPaddingHorizontal + right}
      backgroundColor={isPractice ? 'highlightWarning' : 'mainBackground'}
      testID="app-header"
    >
      {/* A value that would be too small to read goes to a second line, which nobody sees. */}
      <CoreRow
        flex={1}
        height={ACCOUNT_HEIGHT + 2 * FOCUS_RING}
        padding={FOCUS_RING}
        paddingRight={0}
        marginLeft={-FOCUS_RING}
        flexWrap="wrap"
        overflow="hidden"
      >
        <AccountHeaderLeftContent height={ACCOUNT_HEIGHT} paddingHorizontal={10} borderRadius={100} backgroundColor="altBackground" />
        <CoreView flexGrow={1} flexBasis={LEAST_VALUE_WIDTH} minHeight={ACCOUNT_HEIGHT} justifyContent="center">
          {!isValueBelow && (
            <CoreAnimations.FadeIn>
              <AccountValue textAlign="left" />
            </CoreAnimations.FadeIn>
          )}
        </CoreView>
      </CoreRow>
      {tabsInHeader.length > 1 && (
        <CoreView flex={1} maxWidth={AppHeaderTabsMaxWidth} height="100%" role="navigation">
          <CoreRow flex={1} justifyContent="space-around" role="tablist">
            {tabsInHeader.map((tab) => (
              <MainTabButton key={tab.id} tab={tab} prominent marginHorizontal={4} />
            ))}
          </CoreRow>
        </CoreView>
      )}
      {/* As wide as the other side, so that the tabs stand in the middle. */}
      <CoreRow flex={1} justifyContent="flex-end">
        <CoreRow flex={1} justifyContent="flex-end" gap={10} maxWidth={AppHeaderSideLongContentMaxWidth}>
          {hasSearch && <AppHeaderSearch compact={callToAction !== undefined} />}
          {/* In the bar below, its tab does that. */}
          {hasSearch && tabs.length > 0 && <MeasureSearchTime />}
          {callToAction?.button && <CoreButton.PrimarySmall {...callToAction.button} testID="call-to-action-button" />}
          {!callToAction && <PracticeButton />}
          <NotificationBellButton noBackground={isPractice} />
        </CoreRow>
      </CoreRow>
      <HorizontalSeparator position="absolute" bottom={0} left={0} right={0} />
    </CoreRow>
  );
}

/**
 * A component of its own, so that its hooks run only while there is no call to action. Without a
 * function to switch with, it renders nothing.
 */
function PracticeButton() {
  const translate = useTranslate();
  const switchSubSystem = useSwitchSubSystem('app-header');
  return switchSubSystem ? (
    <CoreButton.SecondarySmall text={translate('SingleLogin.practice')} onPress={switchSubSystem} testID="switch-sub-system" />
  ) : null;
}
