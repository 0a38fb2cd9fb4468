export const EquityTradeScreenHeaderTitle = () => null;
