/*
 * Lays out the CFD history as tabs and decides which of them this customer gets. The selected type
 * is kept as state and turned into an index into the present tabs, so it survives a change of the
 * tab list. Scenes enter their list's handle into a shared ref, through which pressing the open
 * tab again scrolls that list to its top.
 */
import { type RefObject, createContext, useContext, useEffect, useMemo, useRef, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { TextKey } from '@/core/l10n/textKey';
import { CfdHistoryCurrencyContext } from '@/core/l10n/useBgnEurConversion';
import { useIsAfterInitialInteractions } from '@/core/layout/interactions';
import { TavoTabView, type TavoTabSceneProps } from '@/core/ui/tabView/TavoTabView';
import { useCustomerFact } from '@/core/util/customerFacts';
import { useCustomerCountryOfResidence } from '@/store/customer/customer';
import { type CfdHistoryType, CfdHistoryTypesList } from '../cfdHistorySchemas';
import { CfdHistoryContextProvider, useCfdHistoryContext } from './CfdHistoryContext';
import { type CfdHistoryListHandle, CfdHistoryList, CfdHistorySkeleton } from './CfdHistoryList';
import type { CfdHistoryParams } from './cfdHistoryScreens';
import { historyKinds } from './historyKinds';

type Tab = { key: CfdHistoryType; tabLocalizationKey: string };

function useTabs(): Tab[] {
  const isLive = useCustomerFact('accountType') === 'LIVE';
  const dealer = useCustomerFact('dealer');
  const country = useCustomerCountryOfResidence();
  // Both have to hold: the dealer and the country of residence. Neither alone brings the taxes
  // tab.
  const isTaxed = dealer === 'ZELVDE' && country === 'DE';
  // The order of the tabs is that of CfdHistoryTypesList. The array keeps its identity until one
  // of the two conditions changes.
  return useMemo(
    () =>
      CfdHistoryTypesList.filter((type) => (type !== 'dividends' || isLive) && (type !== 'taxes' || isTaxed)).map((key) => ({
        key,
        tabLocalizationKey: `cfd.history.type.${key}` satisfies TextKey,
      })),
    [isLive, isTaxed],
  );
}

/**
 * An entry is missing until its scene has been mounted, and null once its list is gone, since
 * React calls the ref with null then.
 */
type Lists = Partial<Record<CfdHistoryType, CfdHistoryListHandle | null>>;
/**
 * TavoTabView creates the scenes, so the ref reaches them by context instead of by props.
 */
const ListsContext = createContext<RefObject<Lists>>({ current: {} });

/** All that has happened in a CFD account, a tab for each kind. */
export function CfdHistoryScreenContent({ historyType, sourceUI, isShowingMigratedAccountData }: CfdHistoryParams) {
  const tabs = useTabs();
  const [selected, setSelected] = useState(historyType);
  const lists = useRef<Lists>({});
  // A type that has no tab here gives -1, which becomes 0: asking for taxes without being taxed
  // opens the first tab.
  const index = Math.max(
    0,
    tabs.findIndex(({ key }) => key === selected),
  );
  const choose = (next: number) => {
    const key = tabs[next]!.key;
    // The same index coming back means that the open tab was pressed again.
    if (next === index) lists.current[key]?.scrollToTop();
    setSelected(key);
  };
  return (
    <CfdHistoryContextProvider sourceUI={sourceUI} isShowingMigratedAccountData={isShowingMigratedAccountData}>
      <ListsContext.Provider value={lists}>
        <TavoTabView
          routes={tabs}
          index={index}
          onIndexChange={choose}
          SceneComponent={Scene}
          SceneLoaderComponent={CfdHistorySkeleton}
          lazy
          testID="cfd-history-screen"
        />
      </ListsContext.Provider>
    </CfdHistoryContextProvider>
  );
}

function Scene({ route: { key }, viewState }: TavoTabSceneProps<Tab>) {
  const lists = useContext(ListsContext);
  const { sourceUI, isShowingMigratedAccountData, currency } = useCfdHistoryContext();
  const accountCurrency = useCustomerFact('currencyCode');
  const isReady = useIsAfterInitialInteractions();
  const isActive = viewState === 'active';
  // Logged when a tab becomes active, not when it is mounted, and again on coming back to it.
  useEffect(() => {
    if (isActive) AmplitudeLogger.logEvent('cfd-history-records-opened', { sourceUI, recordsType: key, isShowingMigratedAccountData });
  }, [isActive, sourceUI, key, isShowingMigratedAccountData]);
  // Kinds that belong to the present account keep its currency even while the former account's
  // history is shown.
  return (
    <CfdHistoryCurrencyContext.Provider value={historyKinds[key].isOfPresentAccount ? accountCurrency : currency}>
      <CfdHistoryList ref={(list) => void (lists.current[key] = list)} historyType={key} isReady={isReady} />
    </CfdHistoryCurrencyContext.Provider>
  );
}
