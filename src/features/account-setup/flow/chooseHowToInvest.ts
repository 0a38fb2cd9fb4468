import type { TradingType } from '@/core/schemas/accountKinds';

/** Accounts for shares can begin with a ready-made pie. */
export const getIsAccountEligibleForChooseHowToInvest = (tradingType: TradingType): boolean =>
  tradingType === 'EQUITY' || tradingType === 'ISA' || tradingType === 'SIPP';
