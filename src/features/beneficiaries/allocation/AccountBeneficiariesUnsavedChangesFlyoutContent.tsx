export const AccountBeneficiariesUnsavedChangesFlyoutContent = () => null;
