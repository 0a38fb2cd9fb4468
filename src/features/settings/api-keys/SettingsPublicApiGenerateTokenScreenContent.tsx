export const SettingsPublicApiGenerateTokenScreenContent = () => null;
