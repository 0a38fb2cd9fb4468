export const CfdSettingsStopOutStrategyContent = () => null;
