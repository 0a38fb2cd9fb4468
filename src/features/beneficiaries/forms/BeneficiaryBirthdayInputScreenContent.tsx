export const BeneficiaryBirthdayInputScreenContent = () => null;
