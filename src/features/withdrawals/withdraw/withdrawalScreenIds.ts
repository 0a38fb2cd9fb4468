/** The screens of a withdrawal's stack. */
export const WithdrawalScreenIds = [
  'withdrawalAmount',
  'paymentMethodDetails',
  'withdrawalAddBankAccount',
  'withdrawalAddBankAccountManual',
  'withdrawalConnectBankAccountAuth',
  'withdrawalConnectBankAccountSelect',
  'WithdrawalConnectBankAccountFailed',
  'withdrawalActionRequired',
  'withdrawalSuccess',
];
