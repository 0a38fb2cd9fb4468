import type { TradingType } from '@/core/schemas/accountKinds';
import { useAccountTradingType } from '@/store/customer/customer';

const tradingTypes: readonly (TradingType | undefined)[] = ['EQUITY', 'ISA', 'SIPP'];

/** Whether accounts of the current one's kind may hold pies. */
export const useIsAccountTradingTypeEligibleForPies = (): boolean => tradingTypes.includes(useAccountTradingType());
