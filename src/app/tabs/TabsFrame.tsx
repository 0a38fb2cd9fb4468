/*
 * Divides the window between an optional header, the page and an optional footer. Size, insets,
 * tabs and call to action decide which bars there are; the page gets the height that they leave,
 * and its descendants learn of it through `ContainerProvider`. Two layout effects pass the result
 * on to shared stores, one whether the header is shown and one how high toasts have to stand, and
 * both take it back on unmount.
 */
import { useEffect, useLayoutEffect, useMemo, useRef } from 'react';
import type { ViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { AppHeaderHeight, ShowTabsInAppHeaderWidthThreshold, useAppHeaderStore } from '@/core/layout/appHeader';
import { ContainerProvider } from '@/core/layout/container';
import { useTabsStore } from '@/core/layout/tabs';
import { TabsContentOutlet } from '@/core/layout/TabsContentOutlet';
import { useWindowDimensions, useWindowSafeAreaInsets, useWindowSupportsTabletLayout } from '@/core/layout/windowMetrics';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { useToastFloor } from '@/core/ui/components/ToastLayerContent';
import { CoreView } from '@/core/ui/CoreView';
import { UnseenHeading } from '@/core/ui/UnseenStatus';
import { AccountHeader } from '@/features/accounts/AccountHeader';
import { useAccountTradingType } from '@/store/customer/customer';
import { AppHeader } from '../header/AppHeader';
import { CallToActionBar, FooterTabs, getFooterTabsHeight, useCallToActionBarHeight } from './FooterTabs';
import { getMainTabName } from './MainTabButton';
import { useMainTabs } from './mainTabs';
import { prefetchTabs } from './prefetchTabs';
import { SkipButton } from './SkipButton';
import { useCallToAction } from './useCallToAction';

/** What surrounds the main tabs: a header on wide windows, which holds the tabs too where there is room; else the bar below. */
export function TabsFrame() {
  const { width, height } = useWindowDimensions();
  const insets = useWindowSafeAreaInsets();
  const tabs = useMainTabs();
  const callToAction = useCallToAction();

  // The function returned becomes the effect's cleanup, so a new list of tabs stops the prefetch
  // for the old one. `useMainTabs` memoizes the list; a new array on each render would start the
  // wait over each time.
  useEffect(() => prefetchTabs(tabs), [tabs]);

  const translate = useTranslate();
  const currentTabId = useTabsStore(({ currentTab }) => currentTab?.id);
  // The skip button leads to the tabs where they stand below, and otherwise to the page, so both
  // need a ref.
  const page = useRef<ViewInstance>(null);
  const footerTabs = useRef<ViewInstance>(null);

  const hasHeader = useWindowSupportsTabletLayout();
  // The homes of the others lead through their set-up, and the header to practice.
  const isActionInHeader = useAccountTradingType() === 'CASH_ISA' || callToAction?.type === 'practice';
  // Between the two thresholds, as at 1000 points, there is a header while the tabs stay below.
  const areTabsInHeader = hasHeader && width >= ShowTabsInAppHeaderWidthThreshold;
  // Runs before the browser paints, so who reads the store doesn't show the old state for a
  // moment. When `hasHeader` changes, the cleanup sets false first and the new value follows.
  useLayoutEffect(() => {
    const { setIsShown } = useAppHeaderStore.getState();
    setIsShown(hasHeader);
    return () => setIsShown(false);
  }, [hasHeader]);

  const headerHeight = hasHeader ? AppHeaderHeight + insets.top : 0;
  // A single tab needs no bar to choose from.
  const tabsHeight = tabs.length > 1 && !areTabsInHeader ? getFooterTabsHeight(width) : 0;
  // Asked for in any case, since a hook may not stand behind a condition. The next line decides
  // whether it counts.
  const callToActionHeight = useCallToActionBarHeight();
  const actionHeight = callToAction && !hasHeader ? callToActionHeight : 0;
  const hasFooter = tabsHeight + actionHeight > 0;
  // The bottom inset is added once, and only if there is a bar to pad. With tabs of 50, an action
  // of 52 and an inset of 34, say, it is 136; with neither bar it is 0, and the inset goes to the
  // page.
  const footerHeight = hasFooter ? tabsHeight + actionHeight + insets.bottom : 0;

  useLayoutEffect(() => {
    // Toasts are raised above the whole footer while the call to action is in it. Tabs alone leave
    // the floor at 0.
    useToastFloor.setState(actionHeight > 0 ? footerHeight : 0);
    return () => useToastFloor.setState(0);
  }, [actionHeight, footerHeight]);

  // A bar at an edge takes that edge's inset, so the page gets 0 there and doesn't pad twice;
  // without the bar the inset is passed on. In a window 800 high, a header of 60 and a footer of
  // 136 would leave 604. The memo keeps the same object while none of this changes.
  const container = useMemo(
    () => ({
      width,
      height: height - headerHeight - footerHeight,
      insets: { ...insets, top: hasHeader ? 0 : insets.top, bottom: hasFooter ? 0 : insets.bottom },
    }),
    [width, height, headerHeight, footerHeight, insets, hasHeader, hasFooter],
  );
  return (
    <CoreView flex={1} backgroundColor="mainBackground">
      <SkipButton
        text={translate(tabsHeight > 0 ? 'main-tabs.skip-to-tabs' : 'main-tabs.skip-to-page')}
        target={tabsHeight > 0 ? footerTabs : page}
      />
      {hasHeader && <AppHeader tabs={areTabsInHeader ? tabs : []} callToAction={isActionInHeader ? callToAction : undefined} />}
      <ContainerProvider value={container}>
        <CoreView ref={page} height={container.height} role="main">
          {currentTabId && <UnseenHeading text={getMainTabName(translate, currentTabId)} />}
          {tabs.length > 0 ? <TabsContentOutlet /> : <NoTabs />}
        </CoreView>
      </ContainerProvider>
      {hasFooter && (
        <CoreView paddingBottom={insets.bottom} backgroundColor="mainBackground">
          {callToAction && actionHeight > 0 && <CallToActionBar {...callToAction} />}
          {tabsHeight > 0 && <FooterTabs ref={footerTabs} tabs={tabs} height={tabsHeight} />}
        </CoreView>
      )}
    </CoreView>
  );
}

/** The web build has none yet. */
function NoTabs() {
  // Stands in for the outlet when no tab of the account has a registered layout, so it brings the
  // account header itself.
  const translate = useTranslate();
  return (
    <CoreView flex={1}>
      <AccountHeader />
      <CoreView flex={1} justifyContent="center" paddingHorizontal={20} alignSelf="center" maxWidth={440}>
        <PresentationView title={translate('main-tabs.notYet.title')} subtitle={translate('main-tabs.notYet.description')} />
      </CoreView>
    </CoreView>
  );
}
