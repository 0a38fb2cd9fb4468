export const EquityPortfolioAllocationScreenContent = () => null;
