import type { Dealer, TradingType } from '@/core/schemas/accountKinds';
import { useAccountTradingDataFailedWithNoData } from '@/store/account/accountTradingData';
import { getHasPositionsForInstrument, useHasPositionsForInstrument } from '@/store/account/positions';
import { getCustomerState, useCustomerState } from '@/store/customer/customer';
import type { Instrument } from './instrument';
import { getTradedCategory } from './instrumentFacts';
import { getInstrument } from './instrumentsStore';

type Rules = Pick<Instrument, 'category' | 'dealerExclusions' | 'isaIneligible' | 'sippIneligible'>;
/** Also a hit of the search. */
export type SearchResultRules = Rules & { supportedCountriesByDealer?: Instrument['supportedCountries'] };

/**
 * May be looked at and not traded: the account's kind doesn't trade it or may not hold it, or the customer's dealer doesn't offer it
 * to them, there or at all.
 */
export function getIsSearchResultInstrumentViewOnlyForTradingTypeAndDealer(
  { category, dealerExclusions, supportedCountriesByDealer, isaIneligible, sippIneligible }: SearchResultRules,
  tradingType: TradingType | undefined,
  dealer: Dealer | undefined,
  countryOfResidence: string | undefined,
): boolean {
  if (category !== getTradedCategory(tradingType)) return true;
  if ((tradingType === 'ISA' && isaIneligible) || (tradingType === 'SIPP' && sippIneligible)) return true;
  if (!dealer || dealerExclusions?.includes(dealer)) return true;
  const countries = supportedCountriesByDealer?.[dealer];
  return !!countries && !countries.includes(countryOfResidence ?? '');
}

/** The same for a record. What the customer holds can always be sold, so it never is; what isn't known always is. */
export function selectIsInstrumentViewOnly(
  instrument: Instrument | undefined,
  hasPositions: boolean,
  dealer: Dealer | undefined,
  tradingType: TradingType | undefined,
  countryOfResidence: string | undefined,
): boolean {
  if (hasPositions) return false;
  if (!instrument) return true;
  const rules = { ...instrument, supportedCountriesByDealer: instrument.supportedCountries };
  return getIsSearchResultInstrumentViewOnlyForTradingTypeAndDealer(rules, tradingType, dealer, countryOfResidence);
}

/** On the current account. */
export function getIsInstrumentViewOnly(ticker: string): boolean {
  const { dealer, currentAccount, countryOfResidence } = getCustomerState();
  const hasPositions = getHasPositionsForInstrument(ticker);
  return selectIsInstrumentViewOnly(getInstrument(ticker), hasPositions, dealer, currentAccount?.tradingType, countryOfResidence);
}

export function useIsInstrumentViewOnly(instrument: Instrument | undefined): boolean {
  const hasPositions = useHasPositionsForInstrument(instrument?.ticker);
  return useCustomerState(({ dealer, currentAccount, countryOfResidence }) =>
    selectIsInstrumentViewOnly(instrument, hasPositions, dealer, currentAccount?.tradingType, countryOfResidence),
  );
}

const selectMayBeBought =
  (instrument: Instrument | undefined) =>
  ({ dealer, currentAccount, countryOfResidence }: ReturnType<typeof getCustomerState>): boolean =>
    !selectIsInstrumentViewOnly(instrument, false, dealer, currentAccount?.tradingType, countryOfResidence);

/** What is held may have become view-only to everybody else: it can be sold, and no more of it be had. */
export const getMayInstrumentBeBought = (instrument: Instrument | undefined): boolean => selectMayBeBought(instrument)(getCustomerState());
export const useMayInstrumentBeBought = (instrument: Instrument): boolean => useCustomerState(selectMayBeBought(instrument));

/** Who holds nothing has nothing to sell, but a CFD can be sold first. Where none can be sold now, or here, the press says why. */
export function useMayInstrumentBeSold(instrument: Instrument | undefined): boolean {
  const isHeld = useHasPositionsForInstrument(instrument?.ticker);
  const isHoldingUnknown = useAccountTradingDataFailedWithNoData();
  return isHeld || isHoldingUnknown || instrument?.category === 'CFD';
}

/** A share or a fund, while an Invest, ISA or pension account is on display. */
export const getIsEquityInstrumentInEquityAccount = (instrument: Instrument | undefined): boolean =>
  instrument?.category === 'EQUITY' && getTradedCategory(getCustomerState().currentAccount?.tradingType) === 'EQUITY';
