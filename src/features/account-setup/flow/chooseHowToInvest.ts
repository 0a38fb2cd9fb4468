import type { TradingType } from '@/core/schemas/accountKinds';
import { getTradedCategory } from '@/features/instruments/instrumentFacts';

/** Accounts for shares can begin with a ready-made pie. */
export const getIsAccountEligibleForChooseHowToInvest = (tradingType: TradingType): boolean => getTradedCategory(tradingType) === 'EQUITY';
