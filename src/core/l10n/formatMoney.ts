import { getCurrentTranslationLanguageCode } from './localisationStore';
import { NumberFormatters } from './numberFormatters';

/** With its pence, in the customer's language. Components take `useCurrencyFormatter`. */
export const formatMoney = (amount: number, currency: string): string =>
  NumberFormatters.localised.currency['precision-2'](getCurrentTranslationLanguageCode(), currency)(amount);
