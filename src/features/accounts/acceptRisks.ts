import { translate } from '@/core/l10n/translate';
import type { Dealer, TradingType } from '@/core/schemas/accountKinds';
import { maybeShowCfdEsmaWarningFlyout, showCfdSelfInitiatedFlyout } from './cfdWarnings';
import { requireCryptoRiskWarningConsent } from './cryptoRiskWarning';

type Holder = { dealer: Dealer | undefined; countryCode: string | undefined };

/** Whether the customer accepts what an account of that kind brings with it: asked before it is opened, be it their first or another. */
export async function acceptRisks(tradingType: TradingType, { dealer, countryCode }: Holder, sourceUI: string): Promise<boolean> {
  if (tradingType === 'CRYPTO') return (await requireCryptoRiskWarningConsent(sourceUI)).canContinue;
  if (tradingType !== 'CFD') return true;
  if (!dealer) return false;
  const warning = await maybeShowCfdEsmaWarningFlyout(translate, dealer, undefined, sourceUI);
  return warning.canContinue && (await showCfdSelfInitiatedFlyout(countryCode ?? '', dealer, undefined, sourceUI)).canContinue;
}
