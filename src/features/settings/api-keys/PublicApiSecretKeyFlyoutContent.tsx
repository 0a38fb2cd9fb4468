export const PublicApiSecretKeyFlyoutContent = () => null;
