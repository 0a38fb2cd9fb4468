export const AccountBeneficiaryDepositOptionsFlyoutContent = () => null;
