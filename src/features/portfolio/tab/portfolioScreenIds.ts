/** The second generation of the portfolios is registered, and nothing leads to it. */
export const AssetsPortfolioV2Enabled: boolean = false;

export const EquityPortfolioTabScreenId = 'equityPortfolio';
export const EquityPortfolioV2ScreenId = 'equityPortfolioV2';
export const CryptoPortfolioTabScreenId = 'cryptoPortfolio';
export const CryptoPortfolioV2ScreenId = 'cryptoPortfolioV2';

/** @public */
export const getEquityPortfolioScreenId = (): string => (AssetsPortfolioV2Enabled ? EquityPortfolioV2ScreenId : EquityPortfolioTabScreenId);
/** @public */
export const getCryptoPortfolioScreenId = (): string => (AssetsPortfolioV2Enabled ? CryptoPortfolioV2ScreenId : CryptoPortfolioTabScreenId);
