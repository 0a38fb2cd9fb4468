export const AccountBeneficiariesInfoButton = () => null;
