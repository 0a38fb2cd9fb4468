export const HomeAdvancedModeOpenPositionsTable = () => null;
