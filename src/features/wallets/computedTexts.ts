export const computedTexts = {
  'Currency.{}.prettyName': ['GBP', 'EUR', 'USD'],
  'fx-fee.{}': [],
  'interest-on-cash.tab.{}': ['overview', 'payments'],
  'payments.exchange-funds.{}': ['from', 'to'],
  'pots.{}': ['invest', 'spending', 'get-card'],
  'spending-pots.{}.negative-balance-notice': ['invest', 'spending'],
  'spending-pots.{}.negative-balance-notice.multiple': ['invest', 'spending'],
};
