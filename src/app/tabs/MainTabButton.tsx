/*
 * Draws the button of a main tab from a table keyed by tab id, and handles its press. A press
 * opens the tab and hands it to `maybeSaveMainTab`, except that the cards tab first finds out
 * whether there ever was a card, and may open the onboarding screen instead. Some components
 * mounted beside the icon draw nothing: they log how long a portfolio or the search was in focus.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getGlobalLoader, withLoader } from '@/core/centralStore/loaders';
import { prefsSlice, selectPref } from '@/core/flags/prefsSlice';
import type { TextKey } from '@/core/l10n/textKey';
import type { Translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ShowTabsInAppHeaderWidthThreshold } from '@/core/layout/appHeader';
import type { MainTabId } from '@/core/layout/mainTabIds';
import { searchTab } from '@/core/layout/mainTabs';
import { useMeasureFocusedTimeEffect } from '@/core/layout/screenFocus';
import type { TabHandle } from '@/core/layout/tabs';
import { useWindowDimensions, useWindowSupportsTabletLayout } from '@/core/layout/windowMetrics';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { cardsOnboardingScreen } from '@/features/cards/cardsOnboardingScreen';
import { fetchMayHaveHadCard, getHasEverHadCard } from '@/features/wallets/hadCard';
import { maybeSaveMainTab } from './mainTabs';

type Look = { icon: string; iconSize: number; testID: string; textKey: TextKey };

/**
 * The portfolios share icon and label; only the test id tells them apart, as in
 * `tab-button-equity-portfolio`.
 */
const portfolio = (kind: string): Look => ({
  icon: 'portfolio',
  iconSize: 26,
  testID: `tab-button-${kind}-portfolio`,
  textKey: 'main-tabs.portfolio',
});
const home: Look = { icon: 'home', iconSize: 26, testID: 'tab-button-home', textKey: 'main-tabs.home' };

/**
 * The `Record` makes the compiler ask for a look when an id is added to `MainTabId`. The lookups
 * below cast plain strings to that type, so only ids of this table may reach them.
 */
const looks: Record<MainTabId, Look> = {
  home,
  equityPortfolio: portfolio('equity'),
  cfdPortfolio: portfolio('cfd'),
  cryptoPortfolio: portfolio('crypto'),
  search: { icon: 'search', iconSize: 24, testID: 'tab-button-search', textKey: 'main-tabs.search' },
  social: { icon: 'social', iconSize: 26, testID: 'tab-button-social', textKey: 'main-tabs.social' },
  cards: { icon: 'debit-card', iconSize: 30, testID: 'tab-button-cards', textKey: 'main-tabs.cards' },
  more: { icon: 'more', iconSize: 26, testID: 'tab-button-more', textKey: 'main-tabs.more' },
  cashIsaHome: home,
  cashIsaInterestOnCash: {
    icon: 'earn-interest-tab',
    iconSize: 32,
    testID: 'tab-button-cash-isa-interest-on-cash',
    textKey: 'main-tabs.interest',
  },
  cashIsaPortfolioTransfers: {
    icon: 'portfoliotransfer',
    iconSize: 26,
    testID: 'tab-button-cash-isa-portfolio-transfers',
    textKey: 'main-tabs.transfers',
  },
};

/**
 * As large as the largest icon above, so icons of 24 to 32 points all take the same room. The
 * badge's offset is reckoned from it too.
 */
const ICON_BOX = 32;

type Props = { tab: TabHandle; prominent?: boolean; marginHorizontal?: number };

export const getMainTabName = (translate: Translate, id: string): string => translate([looks[id as MainTabId].textKey]) ?? '';

/** In the app's header it is `prominent`. */
export function MainTabButton({ tab, prominent = false, marginHorizontal }: Props) {
  const translate = useTranslate();
  const isOpen = tab.useIsOpened();
  const { icon, iconSize, testID } = looks[tab.id as MainTabId];
  // `pressCards` gets this as a callback and runs it only if the cards tab may open, so a declined
  // press leaves the stored tab as it was.
  const open = () => {
    tab.open();
    maybeSaveMainTab(tab);
  };
  // The test id changes with the state: `tab-button-home` is found only while another tab is open,
  // and `tab-button-home-open` while home is.
  return (
    <CoreView
      flex={1}
      height="100%"
      maxHeight={prominent ? 60 : 54}
      marginHorizontal={marginHorizontal}
      alignItems="center"
      justifyContent="center"
      borderRadius={10}
      backgroundColor={prominent ? (isOpen ? 'altBackground' : 'mainBackground') : undefined}
      hoverPressBaseColor="hover"
      pressDebounceDuration={0}
      onPress={tab.id === 'cards' ? () => pressCards(open) : open}
      role="tab"
      aria-selected={isOpen}
      aria-label={getMainTabName(translate, tab.id)}
      testID={isOpen ? `${testID}-open` : testID}
    >
      <Icon
        name={`${icon}-fill-${isOpen ? 'yes' : 'no'}`}
        size={iconSize}
        containerSize={ICON_BOX}
        color={isOpen ? 'invertedBackground' : 'icon'}
      />
      {tab.id === 'cards' && <CardsBadge />}
      {(tab.id === 'equityPortfolio' || tab.id === 'cfdPortfolio') && <MeasurePortfolioTime isOpen={isOpen} />}
      {tab.id === 'search' && <MeasureSearchTime />}
    </CoreView>
  );
}

/** Who never had a card is offered one. */
async function pressCards(open: () => void): Promise<void> {
  // Only an unknown answer, null or undefined, is fetched behind the loader. A known `false` goes
  // on to the offer at once, and a known `true` opens the tab within the press itself, with
  // nothing awaited.
  if (getHasEverHadCard() ?? (await withLoader(getGlobalLoader('with-mask'), fetchMayHaveHadCard))) return open();
  // The dot has done its work once the offer is made. `CardsBadge` reads the same preference, so
  // it goes at once, and stays away because the value is persisted.
  dispatch(prefsSlice.actions.setAndPersist({ type: 'customer', key: 'cardsTabBadgeShown', value: false }));
  void cardsOnboardingScreen.open({ sourceUI: 'tab' });
}

const CardsBadge = () => (useReduxState(selectPref('customer', 'cardsTabBadgeShown')) ? <TabDotBadge iconSize={ICON_BOX} /> : null);

/** Just under the icon. */
export function TabDotBadge({ iconSize }: { iconSize: number }) {
  // The button centres its children, so the shift counts from the middle of the icon's box. With
  // 32 it is 32 / 2 + 3 = 19 points: the dot spans 17 to 21, one point below the box, which ends
  // at 16.
  return (
    <CoreView
      position="absolute"
      width={4}
      height={4}
      borderRadius={2}
      backgroundColor="brand"
      transform={[{ translateY: iconSize / 2 + 3 }]}
      testID="tab-dot-badge"
    />
  );
}

function useReportTime(event: string, isOpen: boolean, mode: 'wide' | 'mobile', dependencies: unknown[]): void {
  useMeasureFocusedTimeEffect((timeSpentInSeconds) => {
    // The button stays mounted while its tab is closed, so the time reported then is dropped here.
    if (isOpen) AmplitudeLogger.logEvent(event, { timeSpentInSeconds, mode });
  }, dependencies);
}

/**
 * As a component it can be mounted for some tabs only, which a hook called directly in the button
 * could not.
 */
function MeasurePortfolioTime({ isOpen }: { isOpen: boolean }): null {
  const mode = useWindowSupportsTabletLayout() ? 'wide' : 'mobile';
  useReportTime('portfolio-tab-unfocused', isOpen, mode, [isOpen, mode]);
  return null;
}

/** Stands once, wherever the search is entered from. */
export function MeasureSearchTime(): null {
  const isOpen = searchTab.useIsOpened();
  // Wide means here that the tabs have room in the header, which takes more width than the tablet
  // layout that the portfolio goes by. At 1000 points a portfolio logs `wide` and the search
  // `mobile`.
  const mode = useWindowDimensions().width >= ShowTabsInAppHeaderWidthThreshold ? 'wide' : 'mobile';
  useReportTime('search-tab-unfocused', isOpen, mode, [isOpen]);
  return null;
}
