export const AccountBeneficiariesDashboardScreenContent = () => null;
