export const HomeAdvancedModePendingOrdersTable = () => null;
