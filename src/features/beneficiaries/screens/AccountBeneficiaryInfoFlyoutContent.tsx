export const AccountBeneficiaryInfoFlyoutContent = () => null;
