import { translate } from '@/core/l10n/translate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import type { Dealer, TradingType } from '@/core/schemas/accountKinds';
import { sippIntroFlyout } from '@/features/tax/sippIntroFlyout';
import { maybeShowCfdEsmaWarningFlyout, showCfdSelfInitiatedFlyout } from './cfdWarnings';
import { requireCryptoRiskWarningConsent } from './cryptoRiskWarning';

type Holder = { dealer: Dealer | undefined; countryCode: string | undefined };

/** Whether the customer accepts what an account of that kind brings with it: asked before it is opened, be it their first or another. */
export async function acceptRisks(tradingType: TradingType, { dealer, countryCode }: Holder, sourceUI: string): Promise<boolean> {
  if (tradingType === 'CRYPTO') return (await requireCryptoRiskWarningConsent(sourceUI)).canContinue;
  // Its money is locked for decades.
  if (tradingType === 'SIPP') return (await ask(sippIntroFlyout)) === true;
  if (tradingType !== 'CFD') return true;
  if (!dealer) return false;
  const warning = await maybeShowCfdEsmaWarningFlyout(translate, dealer, undefined, sourceUI);
  return warning.canContinue && (await showCfdSelfInitiatedFlyout(countryCode ?? '', dealer, undefined, sourceUI)).canContinue;
}
