/*
 * Holds the pages of the social tab and the position of the one on display, and adds or drops the
 * pie library as the kind of account allows. The page on display is known only by its position, so
 * list and position have to be changed in an order that keeps them fitting. adjustSocialTabs may
 * be called again and again: it writes only when the library's presence differs from what the
 * account may have.
 */
import type { TradingType } from '@/core/schemas/accountKinds';
import type { TabBarRoute } from '@/core/ui/tabView/TavoTabBar';
import { createAppStore } from '@/core/util/stores';
import { canHoldPies } from '@/features/instruments/pieEligibility';

type State = {
  routes: readonly TabBarRoute[];
  /** Of the page on display. */
  index: number;
  setTabNavigationRoutes: (routes: readonly TabBarRoute[]) => void;
  setTabNavigationIndex: (index: number) => void;
};

const library = { key: 'pie-library', tabLocalizationKey: 'social.pie-library' };

/** The pages of the social tab. */
export const useSocialTabsStore = createAppStore<State>('Each log-in and each kind of account settles it anew', (set) => ({
  routes: [
    { key: 'home-feed', tabLocalizationKey: 'social.home-feed' },
    { key: 'communities', tabLocalizationKey: 'social.communities' },
    library,
  ],
  index: 0,
  setTabNavigationRoutes: (routes) => set({ routes }),
  setTabNavigationIndex: (index) => set({ index }),
}));

/** Pies of others are shown where they can be copied. */
export function adjustSocialTabs(tradingType: TradingType | undefined): void {
  if (!tradingType) return;
  const { routes, index, setTabNavigationRoutes, setTabNavigationIndex } = useSocialTabsStore.getState();
  const at = routes.findIndex(({ key }) => key === library.key);
  const mayCopy = canHoldPies(tradingType);
  // findIndex gives -1 without the library, so `at >= 0` says whether it is listed. Where that
  // already agrees with mayCopy, nothing is set.
  if (mayCopy === at >= 0) return;
  if (mayCopy) return setTabNavigationRoutes([...routes, library]);
  // Goes before the list is shortened: with the library on display at 2, the index is 0 by the
  // time only positions 0 and 1 are left.
  if (at === index) setTabNavigationIndex(0);
  setTabNavigationRoutes(routes.toSpliced(at, 1));
}
