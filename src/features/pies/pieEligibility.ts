import type { TradingType } from '@/core/schemas/accountKinds';
import type { Instrument } from '@/features/instruments/instrument';
import { isInstrumentFractional } from '@/features/instruments/instrumentFacts';
import { useAccountTradingType } from '@/store/customer/customer';

const tradingTypes: readonly (TradingType | undefined)[] = ['EQUITY', 'ISA', 'SIPP'];

/** Whether accounts of the current one's kind may hold pies. */
export const useIsAccountTradingTypeEligibleForPies = (): boolean => tradingTypes.includes(useAccountTradingType());
export const useIsAccountEligibleForPies = useIsAccountTradingTypeEligibleForPies;

export const getIsInstrumentEligibleForPies = (instrument: Instrument): boolean =>
  !!instrument.tradable && isInstrumentFractional(instrument) && instrument.category === 'EQUITY';
