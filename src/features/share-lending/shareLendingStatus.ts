import { getAccountTradingType, getAccountType, useAccountTradingType, useAccountType } from '@/store/customer/customer';
import {
  type ShareLendingStatus,
  useGetInstrumentShareLendingInfo,
  useGetShareLendingOverview,
  useGetShareLendingStatus,
} from './shareLendingEndpoints';

const isEligible = (accountType: string | undefined, tradingType: string | undefined) => accountType === 'LIVE' && tradingType === 'EQUITY';

/** Asked before any request. */
export const getIsTradingTypeEligibleForShareLending = (): boolean => isEligible(getAccountType(), getAccountTradingType());

/** Nothing until it has been read. */
export const getShareLendingStatus = (): ShareLendingStatus | undefined => useGetShareLendingStatus.getData({})?.status;

/** For whoever has just changed it: all readers follow, and with them what is lent. */
export function setShareLendingStatus(status: ShareLendingStatus): void {
  useGetShareLendingStatus.setData({}, { status });
  useGetShareLendingOverview.invalidate({});
  useGetInstrumentShareLendingInfo.invalidate(() => true);
}

export function useShareLendingStatus(): ShareLendingStatus | undefined {
  const isAsked = isEligible(useAccountType(), useAccountTradingType());
  return useGetShareLendingStatus(isAsked ? {} : null).data?.status;
}

const neverAccepted: readonly (ShareLendingStatus | undefined)[] = ['EMPTY', 'NOT_INTERESTED', 'UNKNOWN'];
const isAccountEligible = (status: ShareLendingStatus | undefined) => status !== undefined && status !== 'NOT_ELIGIBLE';

export const getIsAccountEligibleForShareLending = (): boolean =>
  getIsTradingTypeEligibleForShareLending() && isAccountEligible(getShareLendingStatus());
export const useIsAccountEligibleForShareLending = (): boolean => isAccountEligible(useShareLendingStatus());

export const useIsShareLendingAccepted = (): boolean => useShareLendingStatus() === 'ACCEPTED';

/** Whoever never accepted reads of the risks first; everybody else goes to the dashboard. */
export const getShouldOpenShareLendingOptInFlow = (): boolean => neverAccepted.includes(getShareLendingStatus());
export const useShouldOpenShareLendingOptInFlow = (): boolean => neverAccepted.includes(useShareLendingStatus());
