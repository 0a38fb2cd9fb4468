export const PublicApiTokenDetailsScreenContent = () => null;
