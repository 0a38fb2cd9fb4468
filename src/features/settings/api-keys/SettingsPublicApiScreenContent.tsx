export const SettingsPublicApiScreenContent = () => null;
