export const EditBeneficiaryScreenContent = () => null;
