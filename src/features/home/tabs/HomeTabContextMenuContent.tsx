/*
 * Fills the context menu of a home tab with the settings of its list, the editing of home and,
 * where the account may have one, a pie made of the list's instruments. Items are plain records,
 * and an Item component renders each of them and runs its hook. Every press takes the same way
 * through createLeave.
 */
import type { Translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import { delayUntilInteractionsFinished } from '@/core/layout/interactions';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { EmptyArray } from '@/core/util/empty';
import { useIsAccountEligibleForPies } from '@/features/instruments/pieEligibility';
import { useOpenCreatePie } from '@/features/pie-creation/openCreatePieFlow';
import { useTickersForPie } from '@/features/watchlists/useTickersForPie';
import { openWatchlistSettings } from '@/features/watchlists/watchlistActions';
import { useWatchlistInstruments } from '@/features/watchlists/watchlistsStore';
import { openEditHomeScreen } from '../edit/openEditHomeScreen';
import type { HomeTab } from './useHomeTabs';

/**
 * useOnItemPress is itself a hook that returns the press handler, so an item may use further
 * hooks. It has to be called while a component renders, not when the item is pressed.
 */
type MenuItem = { id: string; getTitle: (translate: Translate) => string | undefined; useOnItemPress: () => () => void };

/** What it leads to opens once the menu has gone. */
const createLeave = (close: () => void, open: () => unknown) => async () => {
  close();
  await delayUntilInteractionsFinished();
  // The result is dropped, so nothing waits for the target to finish opening.
  open();
};

const createItems = ({ watchlistId }: HomeTab, close: () => void): MenuItem[] => [
  {
    id: 'settings',
    getTitle: (translate) => translate('watchlists-bar.list-settings'),
    useOnItemPress: () => createLeave(close, () => openWatchlistSettings(watchlistId)),
  },
  {
    id: 'edit-home',
    getTitle: (translate) => translate('home.edit.title'),
    useOnItemPress: () => createLeave(close, openEditHomeScreen),
  },
];

const createPieItem = (close: () => void, initialTickers: readonly string[]): MenuItem => ({
  id: 'create-pie',
  getTitle: (translate) => translate('UIControls.createPie'),
  useOnItemPress() {
    // Runs only where the pie item exists. Item mounts and unmounts with it as a whole, so the
    // order of hooks within one Item never changes.
    const { open } = useOpenCreatePie({ sourceUI: 'home', mode: 'create-custom-pie', initialTickers });
    return createLeave(close, open);
  },
});

export function HomeTabContextMenuContent({ tab, close }: FlyoutContentProps<{ tab: HomeTab }>) {
  const { bottom } = useContainerSafeAreaInsets();
  // As a sheet the menu stands apart from its tab and needs the name as a heading; an anchored one
  // stands beside it.
  const isSheet = useFlyoutPresentationStyle() === 'flyout';
  // A shared empty array keeps the same reference from render to render while the instruments are
  // unknown, which a literal [] would not.
  const tickers = useTickersForPie(useWatchlistInstruments(tab.watchlistId) ?? EmptyArray);
  // The hook stands left of && and so runs on each render; the other way round it would be skipped
  // for a list without tickers.
  const canCreatePie = useIsAccountEligibleForPies() && tickers.length > 0;
  const items = [...createItems(tab, close), ...(canCreatePie ? [createPieItem(close, tickers)] : [])];
  return (
    <CoreView paddingBottom={bottom}>
      {isSheet && tab.text !== '' && (
        <CoreView paddingHorizontal={20} paddingVertical={15}>
          <CoreText.ContentTitle plain role="heading" textAlign="center">
            {tab.text}
          </CoreText.ContentTitle>
        </CoreView>
      )}
      {items.map((item) => (
        <Item key={item.id} {...item} />
      ))}
    </CoreView>
  );
}

/**
 * A component of its own, so that the hooks of an item belong to that item. Called in the parent's
 * loop, their number would change whenever the pie item comes or goes.
 */
const Item = ({ id, getTitle, useOnItemPress }: MenuItem) => (
  <ListItem.Master
    small
    title={getTitle(useTranslate()) ?? ''}
    backgroundColor="mainBackground"
    onPress={useOnItemPress()}
    testID={`home-tab-menu-${id}`}
  />
);
