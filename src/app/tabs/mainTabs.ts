import { useMemo } from 'react';
import { MainTabId, MainTabSchema, type MainTabValue, SaveableMainTabs } from '@/core/layout/mainTabIds';
import {
  cardsTab,
  cashIsaHomeTab,
  cashIsaInterestOnCashTab,
  cashIsaPortfolioTransfersTab,
  cfdPortfolioTab,
  cryptoPortfolioTab,
  equityPortfolioTab,
  homeTab,
  moreTab,
  searchTab,
  socialTab,
} from '@/core/layout/mainTabs';
import { registry } from '@/core/layout/registry';
import { type TabHandle, getAreTabsShown, getTabFromTabId } from '@/core/layout/tabs';
import type { TradingType } from '@/core/schemas/accountKinds';
import { LocalStorageClient, createLocalStorageEntry } from '@/core/storage/localStorageClient';
import { getHasEverHadCard } from '@/features/wallets/hadCard';
import { useAccountTradingType } from '@/store/customer/customer';
import { useIsSocialVisibleStore } from '@/store/customer/useIsSocialVisibleStore';

const traded = (portfolio: TabHandle, ...further: TabHandle[]) => [homeTab, portfolio, searchTab, socialTab, ...further, moreTab];

/** In their order. */
const tabsByTradingType: Record<TradingType, readonly TabHandle[]> = {
  // Cards spend what an Invest account holds.
  EQUITY: traded(equityPortfolioTab, cardsTab),
  ISA: traded(equityPortfolioTab),
  SIPP: traded(equityPortfolioTab),
  CFD: traded(cfdPortfolioTab),
  CRYPTO: traded(cryptoPortfolioTab),
  CASH_ISA: [cashIsaHomeTab, cashIsaInterestOnCashTab, cashIsaPortfolioTransfersTab, moreTab],
  UNKNOWN: [moreTab],
};

/** A tab is offered once its feature has registered the layout. */
const isThere = ({ id }: TabHandle): boolean => registry.getLayout(getTabFromTabId(id)?.layoutId ?? '') !== undefined;

function getMainTabs(tradingType: TradingType = 'UNKNOWN', isSocialVisible = useIsSocialVisibleStore.getState()): TabHandle[] {
  return tabsByTradingType[tradingType].filter((tab) => isThere(tab) && (tab !== socialTab || isSocialVisible));
}

export function useMainTabs(): readonly TabHandle[] {
  const tradingType = useAccountTradingType();
  const isSocialVisible = useIsSocialVisibleStore();
  return useMemo(() => getMainTabs(tradingType, isSocialVisible), [tradingType, isSocialVisible]);
}

const portfolioIds: readonly string[] = [MainTabId.equityPortfolio, MainTabId.cfdPortfolio, MainTabId.cryptoPortfolio];
const getMainTabValue = ({ id }: TabHandle): MainTabValue => (portfolioIds.includes(id) ? 'portfolio' : (id as MainTabValue));

const storage = new LocalStorageClient({
  lastMainTab: createLocalStorageEntry<MainTabValue>({ location: 'document-dir', schema: MainTabSchema, defaultValue: 'home' }),
});

export function maybeSaveMainTab(tab: TabHandle): void {
  const value = getMainTabValue(tab);
  if (SaveableMainTabs.has(value)) void storage.set('lastMainTab', value);
}

/**
 * Where an account starts: on the tab that the customer was last on, if it has that one. Without a card there is nothing on the cards';
 * and who has just chosen another account wants to see it, while the community is the same for all.
 */
export function getStartTabId(tradingType: TradingType | undefined): string | undefined {
  const isOfAccount = (tab: TabHandle) => (tab === cardsTab ? getHasEverHadCard() : tab !== socialTab || !getAreTabsShown());
  const tabs = getMainTabs(tradingType).filter(isOfAccount);
  return (tabs.find((tab) => getMainTabValue(tab) === storage.get('lastMainTab')) ?? tabs[0])?.id;
}
