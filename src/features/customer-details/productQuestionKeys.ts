/*
 * Builds lookup tables from trading type to question key: for the purpose of the account, ISA
 * gives "purpose-of-account-invest" and SIPP "purpose-of-account-sipp".
 */
import type { TradingType } from '@/core/schemas/accountKinds';

/** Shares, pensions and CFDs have questions of their own. */
const createKeys = <const Question extends string>(question: Question) => {
  // `as const` keeps the exact key as the type, where a plain template would widen to string.
  const invest = `${question}-invest` as const;
  return {
    EQUITY: invest,
    ISA: invest,
    CASH_ISA: invest,
    CRYPTO: invest,
    UNKNOWN: invest,
    CFD: `${question}-cfd`,
    SIPP: `${question}-sipp`,
  } as const satisfies Record<TradingType, string>;
};

export const PurposeOfAccountQuestionKeyByTradingType = createKeys('purpose-of-account');
export const RiskToleranceQuestionKeyByTradingType = createKeys('risk-tolerance');
