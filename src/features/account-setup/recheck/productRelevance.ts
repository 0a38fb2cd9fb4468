/*
 * Each check needs a LIVE account of a fitting trading type that is ready to trade, and two also
 * look at the dealer. Accounts come from the cache, so with none cached the answer is false.
 */
import type { Dealer, TradingType } from '@/core/schemas/accountKinds';
import { getCustomerDealer } from '@/store/customer/customer';
import { getCachedCustomerAccounts } from '@/store/customer/customerRecords';

// For which products a recheck asks again: those that the customer can trade already.

const canAnswer = (tradingTypes: readonly TradingType[], isServed: (dealer: Dealer | undefined) => boolean = () => true) =>
  isServed(getCustomerDealer()) &&
  (getCachedCustomerAccounts()?.LIVE ?? []).some(({ tradingType, readyToTrade }) => readyToTrade && tradingTypes.includes(tradingType));

export const canAnswerProductRelevanceCFDQuestionsDuringKYC = (): boolean => canAnswer(['CFD']);
export const canAnswerProductRelevanceSIPPQuestionsDuringKYC = (): boolean => canAnswer(['SIPP'], (dealer) => dealer === 'KORAUK');
/**
 * Either account type is enough. An undefined dealer passes here, but fails the SIPP check.
 */
export const canAnswerProductRelevanceInvestmentQuestionsDuringKYC = (): boolean =>
  canAnswer(['EQUITY', 'ISA'], (dealer) => dealer !== 'ZELVDE');
