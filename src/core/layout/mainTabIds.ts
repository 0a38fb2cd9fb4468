import { z } from 'zod';

export const MainTabId = {
  home: 'home',
  equityPortfolio: 'equityPortfolio',
  cfdPortfolio: 'cfdPortfolio',
  cryptoPortfolio: 'cryptoPortfolio',
  search: 'search',
  social: 'social',
  cards: 'cards',
  more: 'more',
  cashIsaHome: 'cashIsaHome',
  cashIsaInterestOnCash: 'cashIsaInterestOnCash',
  cashIsaPortfolioTransfers: 'cashIsaPortfolioTransfers',
} as const;
export type MainTabId = (typeof MainTabId)[keyof typeof MainTabId];

/** As a pressed tab is remembered: the portfolios of all accounts are one. */
export const MainTabSchema = z.enum([
  'home',
  'portfolio',
  'search',
  'social',
  'cards',
  'more',
  'cashIsaHome',
  'cashIsaInterestOnCash',
  'cashIsaPortfolioTransfers',
]);
export type MainTabValue = z.infer<typeof MainTabSchema>;

/** What the app may start on. */
export const SaveableMainTabs: ReadonlySet<MainTabValue> = new Set(['home', 'portfolio', 'social', 'cards']);

/** Of the search screen, which looks different as a tab. */
export const SearchScreenSearchTabLayoutId = 'searchTab';
