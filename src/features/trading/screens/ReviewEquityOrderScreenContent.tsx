export const ReviewEquityOrderScreenContent = () => null;
