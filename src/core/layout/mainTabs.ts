import { buildLayoutId, DefaultScreenLayoutId } from './layoutModel';
import { MainTabId, SearchScreenSearchTabLayoutId } from './mainTabIds';
import { type TabHandle, registerTab } from './tabs';

/** Stands for a tab where there are none: in the web build. */
const createEmptyTab = (id: string): TabHandle => ({
  id,
  open() {},
  getIsOpened: () => false,
  useIsOpened: () => false,
  onDidOpen: () => () => {},
  traceWith() {},
});

/** The feature that owns the screen registers the layout; until then the tab isn't offered. */
const registerMainTab = (id: MainTabId, layoutName: string = DefaultScreenLayoutId): TabHandle =>
  __WEB_BUNDLE__ ? createEmptyTab(id) : registerTab({ id, layoutId: buildLayoutId(id, layoutName) });

export const homeTab = registerMainTab(MainTabId.home);
export const equityPortfolioTab = registerMainTab(MainTabId.equityPortfolio);
export const cfdPortfolioTab = registerMainTab(MainTabId.cfdPortfolio);
export const cryptoPortfolioTab = registerMainTab(MainTabId.cryptoPortfolio);
export const searchTab = registerMainTab(MainTabId.search, SearchScreenSearchTabLayoutId);
export const socialTab = registerMainTab(MainTabId.social);
export const cardsTab = registerMainTab(MainTabId.cards);
export const moreTab = registerMainTab(MainTabId.more);
export const cashIsaHomeTab = registerMainTab(MainTabId.cashIsaHome);
export const cashIsaInterestOnCashTab = registerMainTab(MainTabId.cashIsaInterestOnCash);
export const cashIsaPortfolioTransfersTab = registerMainTab(MainTabId.cashIsaPortfolioTransfers);
