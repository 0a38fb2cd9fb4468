import type { Dealer, TradingType } from '@/core/schemas/accountKinds';
import { getCanDeposit, useGetCanDeposit } from '@/features/payments/canDeposit';
import {
  getAccountTradingType,
  getAccountType,
  getCustomerDealer,
  useAccountTradingType,
  useCustomerDealer,
} from '@/store/customer/customer';
import type { Instrument } from './instrument';
import { getTradedCategory, isInstrumentFractional } from './instrumentFacts';

/** Whether accounts of that kind may hold pies, also copies of the community's. */
export const canHoldPies = (tradingType: TradingType | undefined): boolean => getTradedCategory(tradingType) === 'EQUITY';
export const getIsAccountTradingTypeEligibleForPies = (): boolean => canHoldPies(getAccountTradingType());
export const useIsAccountTradingTypeEligibleForPies = (): boolean => canHoldPies(useAccountTradingType());

/** Whether the account may have pies now: money can be put into them. */
export const getIsAccountEligibleForPies = async (): Promise<boolean> =>
  getIsAccountTradingTypeEligibleForPies() && (await getCanDeposit());

export function useIsAccountEligibleForPies(): boolean {
  const isKindEligible = useIsAccountTradingTypeEligibleForPies();
  const canDeposit = useGetCanDeposit();
  return isKindEligible && canDeposit;
}

export const getIsAccountEligibleForSuggestedPies = (): boolean => getIsAccountTradingTypeEligibleForPies() && getAccountType() === 'LIVE';

const dealers: readonly (Dealer | undefined)[] = ['KORA', 'KORAUK', 'ZELVCY', 'ZELVDE'];

/** Ready-made pies are offered by the customer's dealer. */
export const getAreInstitutionalPiesEnabled = (): boolean => dealers.includes(getCustomerDealer());
export const useAreInstitutionalPiesEnabled = (): boolean => dealers.includes(useCustomerDealer());

/** Somebody who saves for a pension is shown first what suits most. */
export const getShouldShowDefaultPieOption = (): boolean => getAccountTradingType() === 'SIPP';

export const getIsInstrumentEligibleForPies = (instrument: Instrument): boolean =>
  !!instrument.tradable && isInstrumentFractional(instrument) && instrument.category === 'EQUITY';
