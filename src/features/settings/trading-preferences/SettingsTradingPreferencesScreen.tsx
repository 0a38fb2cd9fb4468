export const SettingsTradingPreferencesScreen = () => null;
