export const EditBeneficiaryPersonNameScreenContent = () => null;
