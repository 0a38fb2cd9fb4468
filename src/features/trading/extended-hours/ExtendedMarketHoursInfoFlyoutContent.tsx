export const ExtendedMarketHoursInfoFlyoutContent = () => null;
