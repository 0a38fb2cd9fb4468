import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { getAccountNameByTradingType as getName } from '@/core/l10n/specificTranslate';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import type { IsaAllowanceAmounts, IsaAllowanceTradingType } from './isaAllowance';

/** Says how much may still go into this ISA, or into the other one. */
export function showIsaLimitExceededAlert(
  tradingType: IsaAllowanceTradingType,
  remaining: IsaAllowanceAmounts,
  currency = getAccountCurrencyCode(),
): void {
  const otherType = tradingType === 'ISA' ? 'CASH_ISA' : 'ISA';
  const { [tradingType]: own = 0, [otherType]: other = 0 } = remaining;
  const getMessage = () => {
    if (own + other <= 0) return translate('label.isa-allowance.status.all-exceeded');
    if (own <= 0)
      return translate('label.isa-allowance.status.specific-exceeded', {
        exceededTradingType: getName(tradingType),
        availableTradingType: getName(otherType),
      });
    const format = NumberFormatters.localised.currency['monetary-precision'](getCurrentTranslationLanguageCode(), currency);
    return translate('label.isa-allowance.status.remaining', { remaining: format(own), tradingType: getName(tradingType) });
  };
  showAlert({ title: translate('label.isa-allowance'), message: getMessage() });
}
