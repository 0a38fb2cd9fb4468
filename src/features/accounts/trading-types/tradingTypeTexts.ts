import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import type { Translate } from '@/core/l10n/translate';
import type { EligibleTradingTypes, TradingType } from '@/core/schemas/accountKinds';

/** What such an account is for. The figures in it, like an interest rate, come with the offer. */
export function getLocalizedTradingTypeDescription(
  tradingType: TradingType,
  localizationContext: EligibleTradingTypes[number]['data'],
  translate: Translate,
  { hasTags = false } = {},
): string | undefined {
  if (tradingType === 'UNKNOWN') return undefined;
  if (tradingType === 'CFD' && hasTags) return translate('trading-type.CFD.tags-title');
  if (tradingType === 'CASH_ISA' && !localizationContext?.interestRate)
    return translate('Account.Enable.CASH_ISA.description.v2.noInterestRate');
  return translate(`Account.Enable.${tradingType}.description.v2`, formatServiceValues(localizationContext));
}
