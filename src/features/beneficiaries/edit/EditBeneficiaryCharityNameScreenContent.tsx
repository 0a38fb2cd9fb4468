export const EditBeneficiaryCharityNameScreenContent = () => null;
