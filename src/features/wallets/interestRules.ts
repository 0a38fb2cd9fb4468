import { useFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import { settings } from '@/core/util/buildSettings';
import { useAccountTradingType, getCustomerDealer } from '@/store/customer/customer';

/** The service decides whose cash may earn interest: nobody else is led to it. */
export const useIsInterestOffered = (): boolean => useFeaturesEdgeFlag(({ interestOnCash }) => interestOnCash.eligible);

/** Elsewhere the higher interest takes a consent: the cash goes to money-market funds. */
export const getShouldAskForHigherInterestConsent = (): boolean => getCustomerDealer() !== 'ZELVAU';

/** Whether interest can be switched on and off; nothing for accounts that this app doesn't know. */
export function useInterestToggleSupported(): boolean | undefined {
  const tradingType = useAccountTradingType();
  switch (tradingType) {
    case 'SIPP':
    case 'CASH_ISA':
      return false;
    case 'ISA':
    case 'EQUITY':
    case 'CFD':
    case 'CRYPTO':
    case undefined:
      return true;
    default:
      return undefined;
  }
}

/** A page of the website, in the customer's language. */
export const getDisclosureNoticeUrl = (region: 'uk' | 'cy', languageCode: string): string =>
  `${settings.websiteUrl}/documents/${region}/interest/${languageCode}/disclosure-notice.pdf`;
