export const AccountBeneficiariesIntroScreenContent = () => null;
