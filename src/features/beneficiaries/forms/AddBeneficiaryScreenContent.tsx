export const AddBeneficiaryScreenContent = () => null;
