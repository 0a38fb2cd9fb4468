import type { TradingType } from '@/core/schemas/accountKinds';

/** What leads on from an account that isn't ready to trade. */
export const ActivateAccountLocalizationKeyByTradingType: Record<TradingType, string> = {
  CFD: 'UIControls.startTrading',
  EQUITY: 'UIControls.startInvesting',
  ISA: 'UIControls.startInvesting',
  CASH_ISA: 'UIControls.startSaving',
  SIPP: 'UIControls.setUpPension',
  CRYPTO: 'UIControls.buyCrypto',
  UNKNOWN: 'UIControls.continue',
};
