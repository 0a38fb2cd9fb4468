export const EditCharityRegistrationNumberScreenContent = () => null;
