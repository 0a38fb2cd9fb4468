import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { type PromoResponse, useApplyPromoCode } from './promoCodeEndpoints';
import { promoCodesArch } from './promoCodes';

/** Nothing when it wasn't accepted: the customer has been told why. */
export async function applyPromoCodes(promoCode: string): Promise<PromoResponse | undefined> {
  const result = await useApplyPromoCode.execute({ body: { promoCode } });
  if (result.ok) {
    const { programType, status } = result.data;
    if (programType === 'PromoInterest' && status === 'BonusAttributed') promoCodesArch.emit('promoInterestBonusAttributed', {});
    else if (status === 'BonusAttributed') noteMovedMoney();
    return result.data;
  }
  const { error } = result;
  if (isOutcomeUnknown(error)) noteMovedMoney();
  AmplitudeLogger.logEvent('promo-code-entered-fail', { promoCode, failReason: error.type });
  if (error.type === 'PromoCodeIsaLimitReached') showPromoCodeIsaLimitExceededAlert(error.info.stockIsaRemainingLimit);
  else error.handle();
  return undefined;
}

export function showPromoCodeIsaLimitExceededAlert(remaining: number): void {
  const format = NumberFormatters.localised.currency['monetary-precision'](getCurrentTranslationLanguageCode(), getAccountCurrencyCode());
  showAlert({
    title: translate('label.isa-allowance'),
    message:
      remaining > 0
        ? translate('promo-code.isa-yearly-limit-reached.remaining', { remaining: format(remaining) })
        : translate('promo-code.isa-yearly-limit-reached'),
  });
}
