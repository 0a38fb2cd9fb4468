import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { toPlainText, translate } from '@/core/l10n/translate';
import { showToast } from '@/core/ui/components/showToast';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import type { PriceAlert } from './priceAlertSchemas';

/** Several may fire at once, and are told one after the other. */
let last = Promise.resolve();

/** To whoever is in the app just then, with the note that they wrote for this moment. */
export function tellOfFiredPriceAlert({ note, ...alert }: PriceAlert): void {
  const { fullName = alert.instrumentCode, currency, digitsPrecision = 2 } = getInstrument(alert.instrumentCode) ?? {};
  const languageCode = getCurrentTranslationLanguageCode();
  const { localised } = NumberFormatters;
  const text =
    alert.rule === 'target'
      ? translate('price-alert.fired.target', {
          instrument: fullName,
          price: localised.currency['const-precision'](languageCode, currency, digitsPrecision)(alert.targetPrice),
        })
      : translate('price-alert.fired.change', {
          instrument: fullName,
          change: localised.percent['range-precision'](languageCode, 0, 2)(alert.deviation),
        });
  const session = getSessionStamp();
  last = last.then(
    () =>
      new Promise((resolve) =>
        isCurrentSession(session) ? showToast(note ? `${text}\n${toPlainText(note)}` : text, { onHide: resolve }) : resolve(),
      ),
  );
}
