import type { TradingType } from '@/core/schemas/accountKinds';

const tradingTypes: readonly TradingType[] = ['EQUITY', 'ISA', 'SIPP'];

/** Whether the community's pies can be copied into an account of that kind. */
export const canCopySocialPies = (tradingType: TradingType): boolean => tradingTypes.includes(tradingType);
