export const EquityTradeScreenContent = () => null;
