/*
 * Keeps which tab is current and one place, with its screens, for each tab that has been opened.
 * Opening goes through openTab, whether it comes from a tab's handle, from an id or from showTabs;
 * it makes the place if need be, stores the tab and hands a tracing transaction to the leading
 * screen. Events go out afterwards, so listeners already find the new tab in the store. Going to
 * the intro, or an account reset, drops the places but leaves the current tab stored.
 */
import type { Transaction } from '@/core/analytics/crashReporter';
import { createArch } from '@/core/util/arch';
import { onAccountReset } from '@/core/util/session';
import { createAppStore, waitForState } from '@/core/util/stores';
import { abandonPresses, answerPresses } from '@/core/util/unansweredPresses';
import { ROOT_LAYER_ID, removeAllLayersExcept } from './layers';
import { type Place, createPlace, getTopLayout, removePlace, setCurrentTabSource, setRouteParams } from './places';
import { type TabRegistration, registry } from './registry';

type TabsStore = {
  introShown: boolean;
  tabsShown: boolean;
  currentTab?: TabRegistration;
  /** The one that the tabs started on. */
  initialTab?: TabRegistration;
  /** Made when a tab first opens, and kept while the tabs are shown. */
  placesByTabId: Readonly<Record<string, Place>>;
};

export const useTabsStore = createAppStore<TabsStore>('The session decides between the intro and the tabs', () => ({
  introShown: false,
  tabsShown: false,
  placesByTabId: {},
}));

const tabsArch = createArch<{ tabOpened: { id: string }; tabPressedAgain: void }>();

/** Called once at start-up. */
export function startFollowingTabs(): void {
  // Passes a function rather than an id, so that the tab is looked up at the time of asking.
  setCurrentTabSource(() => useTabsStore.getState().currentTab?.id);
  // Each account has tabs of its own; nothing is drawn until the log-in has said which comes first.
  onAccountReset(dropPlaces);
}

function dropPlaces(): void {
  const { placesByTabId } = useTabsStore.getState();
  // The store is emptied before the places are removed, so nobody reading it meanwhile finds a
  // place that is going away.
  useTabsStore.setState({ placesByTabId: {} });
  Object.values(placesByTabId).forEach(removePlace);
}

/** The tab's screens, made when it first opens. */
function ensureTabPlace({ id, layoutId }: TabRegistration): Place | undefined {
  // Without a registered layout no place is made and the result is undefined; openTab still makes
  // such a tab the current one.
  const { placesByTabId } = useTabsStore.getState();
  const layout = registry.getLayout(layoutId);
  if (placesByTabId[id] || !layout) return placesByTabId[id];
  const place = createPlace({ layerId: ROOT_LAYER_ID, tabId: id }, layout);
  useTabsStore.setState({ placesByTabId: { ...placesByTabId, [id]: place } });
  return place;
}

function openTab(tab: TabRegistration): void {
  // Made before the tab becomes current, so whoever is told of the new tab finds its place in the
  // store.
  const place = ensureTabPlace(tab);
  // Has to compare before the next line stores the tab; after that the ids would always be equal.
  if (getCurrentTabId() !== tab.id) abandonPresses();
  useTabsStore.setState({ currentTab: tab });
  answerPresses();
  // Runs at every opening, also of the tab that is open already. The transaction goes to the first
  // route of the topmost layout, and to nobody if there is no place or no route.
  const tracingTransaction = tab.tracing?.();
  const layout = place && getTopLayout(place);
  const leading = layout?.screens.getState().routes[0];
  if (tracingTransaction && leading) setRouteParams(layout, leading.key, { tracingTransaction });
}

export type TabHandle = {
  id: string;
  open: () => void;
  getIsOpened: () => boolean;
  useIsOpened: () => boolean;
  /** Also when the tab was open already. */
  onDidOpen: (listener: () => void) => () => void;
  /** Measures each opening: the tab's leading screen gets what this gives, as its parameter `tracingTransaction`. */
  traceWith: (tracing: () => Transaction | undefined) => void;
};

export function registerTab(tab: TabRegistration): TabHandle {
  registry.addTab(tab);
  return {
    id: tab.id,
    open() {
      // Read before openTab, which makes this tab the current one. Going from tab A to B emits
      // only `tabOpened`; pressing B once more emits `tabOpened` and then `tabPressedAgain`.
      const wasOpen = getCurrentTabId() === tab.id;
      openTab(tab);
      tabsArch.emit('tabOpened', { id: tab.id });
      if (wasOpen) tabsArch.emit('tabPressedAgain');
    },
    getIsOpened: () => getCurrentTabId() === tab.id,
    useIsOpened: () => useCurrentTabId() === tab.id,
    // Writes to the same object that `open` passes to openTab, so it counts from the next opening,
    // and a later call replaces the earlier tracing.
    traceWith: (tracing) => void (tab.tracing = tracing),
    onDidOpen: (listener) => tabsArch.on('tabOpened', ({ id }) => id === tab.id && listener()),
  };
}

/**
 * The event carries no id; getCurrentTabId tells which tab it was.
 */
export const onTabPressedAgain = (listener: () => void): (() => void) => tabsArch.on('tabPressedAgain', listener);

export const getTabFromTabId = (tabId: string): TabRegistration | undefined => registry.getTabs().find((tab) => tab.id === tabId);

/** For whoever looks into what is registered. @public */
export const dumpRegisteredTabsInfo = (): string =>
  registry
    .getTabs()
    .map(({ id, layoutId }) => {
      const structure = JSON.stringify(registry.getLayout(layoutId)?.structure ?? 'none');
      return `tabID: ${id}, layoutID: ${layoutId}, layoutStructure: ${structure} \n${'-'.repeat(21)}\n`;
    })
    .join('');

export function openTabById(tabId: string): void {
  const tab = getTabFromTabId(tabId);
  if (!tab) return;
  // Asking by id for the tab that is already open still runs openTab, but emits nothing, unlike a
  // press through the handle.
  const isNew = getCurrentTabId() !== tabId;
  openTab(tab);
  if (isNew) tabsArch.emit('tabOpened', { id: tabId });
}

export const getCurrentTabId = (): string | null => useTabsStore.getState().currentTab?.id ?? null;
export const useCurrentTabId = (): string | null => useTabsStore((store) => store.currentTab?.id ?? null);
/** @public */
export const getInitialTabId = (): string | null => useTabsStore.getState().initialTab?.id ?? null;
/** @public */
export const useIsTabOpen = (tabId: string): boolean => useTabsStore((store) => store.tabsShown && store.currentTab?.id === tabId);

export const getAreTabsShown = (): boolean => useTabsStore.getState().tabsShown;
export const waitForTabs = (): Promise<unknown> => waitForState(useTabsStore, ({ tabsShown }) => tabsShown);

export function showTabs(tabId?: string): void {
  if (tabId !== undefined) {
    openTabById(tabId);
    const tab = getTabFromTabId(tabId);
    // An unknown id changes neither the current tab nor the initial one.
    if (tab) useTabsStore.setState({ initialTab: tab });
  }
  const { currentTab } = useTabsStore.getState();
  // After dropPlaces the current tab may have no place left, so it is made again before the tabs
  // are shown. If openTabById has just made it, this finds it and does nothing.
  if (currentTab) ensureTabPlace(currentTab);
  useTabsStore.setState({ tabsShown: true, introShown: false });
}

/** @public */
export const hideTabs = (): void => useTabsStore.setState({ tabsShown: false });

/** The passcode lock stays, unless the log-out forgets the customer: `andPasscodeLock`. */
export function showIntro({ preserveLayers = false, andPasscodeLock = false } = {}): void {
  // Read before the update, which sets it to false. When the tabs weren't shown, layers and places
  // are left alone.
  const wereTabsShown = getAreTabsShown();
  useTabsStore.setState({ introShown: true, tabsShown: false });
  if (!wereTabsShown) return;
  if (!preserveLayers) removeAllLayersExcept(ROOT_LAYER_ID, { andPasscodeLock });
  // Tab places lie in the root layer, which the line above keeps, so they have to be dropped
  // separately, even with `preserveLayers`.
  dropPlaces();
}
