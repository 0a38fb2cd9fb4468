export const computedTexts = {
  'marketing-consent.{}': ['email', 'push'],
  'dealer-disclaimer.{}': ['KORA', 'KORAUK', 'ZELVAU', 'ZELVCY', 'ZELVDE'],
  'settings.theme.{}': ['device', 'light', 'dark'],
  'beneficial-owner-status.{}': ['nobo', 'obo'],
  'beneficial-owner-status.{}.description': ['nobo', 'obo'],
  'currency-options.{}': ['primary', 'asset'],
  'currency-options.{}.title': ['buyInAssetCurrency', 'sellInAssetCurrency'],
  'currency-options.{}.{}.description': ['buyInAssetCurrency', 'sellInAssetCurrency'].flatMap((option) => [
    [option, 'primary'],
    [option, 'asset'],
  ]),
  'my-account.tab.{}': ['personal', 'account', 'financial'],
  'personal-details.item.{}': ['name', 'birthday', 'phone', 'address', 'email', 'nationality', 'gender'],
  'personal-details.item.value.{}': ['NOT_AVAILABLE', 'PENSION_EXEMPTION', 'OTHER_BENEFIT_EXEMPTION'],
  'account-details.item.{}': ['email', 'account-id', 'currency'],
  // The service says which languages there are.
  'Language.{}': ['en', 'de', 'es', 'fr', 'it', 'nl', 'pl', 'pt', 'ro', 'cs', 'bg'],
};
