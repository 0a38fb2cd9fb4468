export const AccountBeneficiariesAdjustAllocationScreenContent = () => null;
