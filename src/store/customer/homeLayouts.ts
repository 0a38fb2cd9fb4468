/*
 * Decides whether a customer's home is the simple or the advanced page. Two questions are kept
 * apart: whether the window has room, worked out from its size and the header and footer, and
 * which mode is chosen, read from local storage for the account's trading type. Pure functions
 * hold both rules; getters feed them the current state for code outside React, and hooks do so for
 * components.
 */
import { Amplitude, AmplitudeLogger } from '@/core/analytics/amplitude';
import {
  AppFooterHeightMobile,
  AppFooterHeightTablet,
  AppHeaderHeight,
  ShowTabsInAppHeaderWidthThreshold,
  useAppHeaderStore,
} from '@/core/layout/appHeader';
import { useLayoutId } from '@/core/layout/layoutContexts';
import { buildLayoutId } from '@/core/layout/layoutModel';
import { homeTab } from '@/core/layout/mainTabs';
import { getWindowDimensions, useWindowDimensions } from '@/core/layout/windowMetrics';
import { type Size, PhoneLayoutWidthThreshold } from '@/core/layout/windowThresholds';
import type { TradingType } from '@/core/schemas/accountKinds';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useLocalStorageValue } from '@/core/storage/localStorageClient';
import { getAccountCreationDate, getAccountTradingType, useAccountCreationDate, useAccountTradingType } from './customer';

// Home comes as a simple page and, where there is room, as a workplace. Which one a customer sees is kept for each kind of account.

export const HomeScreenId = 'home';
/**
 * These two ids are also the values of HomeMode and go to analytics as they stand, so renaming one
 * changes the reported data as well.
 */
export const HomeScreenStandardLayoutId = 'standard';
export const HomeScreenAdvancedLayoutId = 'advanced';
export type HomeMode = typeof HomeScreenStandardLayoutId | typeof HomeScreenAdvancedLayoutId;

/** The day's result stands under the account's value. */
export const HomeScreenChartInterval = 'LAST_DAY';
export const HomePlugsLocation = 'home-tab';
export const HomeSupportChatsConversationStatus = 'AWAITING_RESPONSE';

/** Who traded CFDs before that day knows the workplace from the web. */
export const WebAppReleaseDate = 1_711_584_000_000;
/** @public */
export const MinimumDaysInMonth = 28;

export const HomeTabBarHeight = 60;
export const HomeTabBarItemsGap = 5;
export const HomeTabBarPaddingHorizontal = 15;
export const HomeTabBarItemPaddingHorizontal = 15;

export const AdvancedHomeChartsMinHeight = 250;
export const AdvancedHomeTableMinHeight = 120;
export const AdvancedHomeTableFooterHeight = 60;
const BOUNDARIES = 3;
/**
 * The height is what must remain after header and footer: 60 + 250 + 120 + 60 + 3 = 493. Raising
 * any of the parts raises the smallest window that gets the advanced page.
 */
export const AdvancedHomeMinimumLayoutDimensionsConstraint = {
  minWidth: PhoneLayoutWidthThreshold,
  minHeight: HomeTabBarHeight + AdvancedHomeChartsMinHeight + AdvancedHomeTableMinHeight + AdvancedHomeTableFooterHeight + BOUNDARIES,
};

// Whether there is room for the workplace

export function getCanShowAdvancedHome({ width, height }: Size, isAppHeaderShown: boolean): boolean {
  // The widest case has to be tested first, since such a window passes the phone threshold as
  // well. There the tabs sit in the header and no footer is taken off. The mobile height never
  // decides the result, as a window that narrow already fails minWidth.
  const footer =
    width >= ShowTabsInAppHeaderWidthThreshold ? 0 : width >= PhoneLayoutWidthThreshold ? AppFooterHeightTablet : AppFooterHeightMobile;
  const { minWidth, minHeight } = AdvancedHomeMinimumLayoutDimensionsConstraint;
  return width >= minWidth && height - (isAppHeaderShown ? AppHeaderHeight : 0) - footer >= minHeight;
}

export function useCanShowAdvancedHome(): boolean {
  const isAppHeaderShown = useAppHeaderStore((store) => store.isShown);
  return getCanShowAdvancedHome(useWindowDimensions(), isAppHeaderShown);
}

// What the customer chose

type Choices = Partial<Record<TradingType, boolean>>;

/**
 * A stored choice wins over the default, even when it is false: with || in place of ??, an old CFD
 * customer who picked the simple page would be sent back to the advanced one.
 */
export function selectIsAdvanced(tradingType: TradingType | undefined, createdDate: Date | undefined, choices: Choices): boolean {
  if (!tradingType) return false;
  // An unknown creation date counts as new, so the default is then the simple page.
  const isOldCfdAccount = tradingType === 'CFD' && createdDate !== undefined && createdDate.getTime() < WebAppReleaseDate;
  return choices[tradingType] ?? isOldCfdAccount;
}

/**
 * Reads the state once, at the moment of the call; a component that must follow changes needs the
 * hook below.
 */
export const getHomeAdvancedModeSelected = (): boolean =>
  selectIsAdvanced(getAccountTradingType(), getAccountCreationDate(), appLocalStorage.get('homeAdvancedModeSelectedByTradingType'));

export const useHomeAdvancedModeSelected = (): boolean =>
  selectIsAdvanced(
    useAccountTradingType(),
    useAccountCreationDate(),
    useLocalStorageValue(appLocalStorage, 'homeAdvancedModeSelectedByTradingType'),
  );

/**
 * Does nothing without an account, as there is no trading type to keep the choice under. Storage
 * holds a boolean, while analytics gets the mode's name. The user property is set in either case,
 * and logEvent decides only about the event.
 */
export function setHomeMode(mode: HomeMode, { logEvent }: { logEvent: boolean }): void {
  const tradingType = getAccountTradingType();
  if (!tradingType) return;
  void appLocalStorage.update('homeAdvancedModeSelectedByTradingType', ({ value }) => {
    value[tradingType] = mode === HomeScreenAdvancedLayoutId;
  });
  Amplitude.setUserProperties({ [`homeMode-${tradingType}`]: mode });
  if (logEvent) AmplitudeLogger.logEvent('home-mode-switch', { mode });
}

/**
 * Keeps one ticker for each trading type, the latest replacing the one before.
 */
export function setStandardModeLastOpenedInstrument(ticker: string): void {
  const tradingType = getAccountTradingType();
  if (!tradingType) return;
  void appLocalStorage.update('homeStandardModeLastOpenedInstrumentByTradingType', ({ value }) => {
    value[tradingType] = ticker;
  });
}

/**
 * A chosen mode isn't enough: the window may be too small for it, or another tab may be in front.
 */
export const getIsAdvancedModeOpened = (): boolean =>
  getCanShowAdvancedHome(getWindowDimensions(), useAppHeaderStore.getState().isShown) &&
  homeTab.getIsOpened() &&
  getHomeAdvancedModeSelected();

const AdvancedHomeLayout = buildLayoutId(HomeScreenId, HomeScreenAdvancedLayoutId);
/** The charts alone, opened from elsewhere. */
const AdvancedChartsLayout = 'homeAdvancedModeCharts:default';

export function useIsInAdvancedHomeLayout(): boolean {
  const layoutId = useLayoutId();
  const canShow = useCanShowAdvancedHome();
  // In a window without room the advanced layout doesn't count, whatever the layout context says,
  // while the charts alone count at any size. Both hooks run before this line, so that their order
  // is the same on every render.
  return (canShow && layoutId === AdvancedHomeLayout) || layoutId === AdvancedChartsLayout;
}
