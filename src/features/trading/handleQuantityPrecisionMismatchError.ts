import { getQuantityHintWithPrecision } from '@/core/l10n/getQuantityHintWithPrecision';
import { localisationStore } from '@/core/l10n/localisationStore';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { getSignificantQuantityPrecisionForTicker } from '@/features/instruments/instrumentsStore';

/** A quantity has more decimals than its instrument allows. */
export function handleQuantityPrecisionMismatchError(significantQuantityPrecision: number | undefined, ticker: string): void {
  const precision = significantQuantityPrecision ?? getSignificantQuantityPrecisionForTicker(ticker) ?? 0;
  showAlert({
    message: translate('BusinessException.quantityPrecisionMismatchNew', {
      significantQuantityPrecision: String(precision),
      length: getQuantityHintWithPrecision(localisationStore.getState().currentTranslationLanguageCode, precision),
    }),
  });
}
