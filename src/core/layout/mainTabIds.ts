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
