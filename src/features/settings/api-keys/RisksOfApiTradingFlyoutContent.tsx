export const RisksOfApiTradingFlyoutContent = () => null;
