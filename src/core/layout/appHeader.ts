import { useLayoutEffect } from 'react';
import { DefaultHorizontalSeparatorHeight } from '@/core/ui/separators';
import { useIsInSight } from '@/core/util/sight';
import { createAppStore } from '@/core/util/stores';

export const AppHeaderHeight = 70;
export const AppHeaderPaddingHorizontal = 15;
/** Of what stands on either side of the tabs, and of a side that has much to say. @public */
export const AppHeaderSideContentMaxWidth = 300;
export const AppHeaderSideLongContentMaxWidth = 350;
export const AppHeaderTabsMaxWidth = 600;
/** From this width of the window on the main tabs stand in the header, and there is no bar below. */
export const ShowTabsInAppHeaderWidthThreshold = 1020;

/** Of the bar with the main tabs below. */
export const AppFooterHeightMobile = 50 + DefaultHorizontalSeparatorHeight;
export const AppFooterHeightTablet = 60 + DefaultHorizontalSeparatorHeight;

type AppHeader = {
  isShown: boolean;
  setIsShown: (isShown: boolean) => void;
  /** The page below says what the account is worth, and the header needn't. */
  isValueBelow: boolean;
};

/** Whether the header of wide windows is shown: the tabs' screens then leave out their own. */
export const useAppHeaderStore = createAppStore<AppHeader>('The width of the window decides, and what the open tab shows', (set) => ({
  isShown: false,
  setIsShown: (isShown) => set({ isShown }),
  isValueBelow: false,
}));

/** For what shows the account's value on a page: as long as it can be seen there, the header leaves it out. */
export function useTellThatValueIsBelow(isShown: boolean): void {
  const isValueBelow = useIsInSight() && isShown;
  useLayoutEffect(() => {
    useAppHeaderStore.setState({ isValueBelow });
    return () => useAppHeaderStore.setState({ isValueBelow: false });
  }, [isValueBelow]);
}
