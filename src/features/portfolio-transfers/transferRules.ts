import { useFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import { useGetCanDeposit } from '@/features/payments/canDeposit';
import { type CustomerState, type LoggedInCustomerState, useAccountTradingType, useCustomerState } from '@/store/customer/customer';

// Who may move a portfolio, and into which account

type Customer = CustomerState | LoggedInCustomerState;

const taxWrapped = ['ISA', 'CASH_ISA', 'SIPP'];

const getTradingType = ({ currentAccount }: Customer) => currentAccount?.tradingType ?? '';

const getIsEligibleForPortfolioTransfers = (customer: Customer): boolean =>
  customer.currentAccount?.type === 'LIVE' && ['EQUITY', ...taxWrapped].includes(getTradingType(customer));

/** `isEnabled` is the service's switch, which tax-wrapped accounts don't need. */
export const getIsAllowedToMakePortfolioTransfers = (customer: Customer, isEnabled: boolean): boolean =>
  getIsEligibleForPortfolioTransfers(customer) && (isEnabled || taxWrapped.includes(getTradingType(customer)));

/** All that may move out may move in. */
export const getAreIncomingPortfolioTransfersAllowed = getIsAllowedToMakePortfolioTransfers;

/** A cash ISA has a main tab for them. */
export const getShouldShowPortfolioTransfersItemInMoreTab = (customer: Customer): boolean =>
  getIsEligibleForPortfolioTransfers(customer) && getTradingType(customer) !== 'CASH_ISA';

export const selectIsDealerSupportedForPortfolioTransfers = ({ dealer }: Customer): boolean => dealer !== 'ZELVDE';

export function useAreIncomingPortfolioTransfersAllowed(): boolean {
  const isEnabled = useFeaturesEdgeFlag('portfolioTransfersEnabled');
  return useCustomerState((customer) => getAreIncomingPortfolioTransfersAllowed(customer, isEnabled));
}

/** Whether the customer may be told that holdings can come in from elsewhere. */
export function useShouldShowPortfolioTransfersPromo(): boolean {
  const isSupported = useCustomerState(selectIsDealerSupportedForPortfolioTransfers);
  return useAreIncomingPortfolioTransfersAllowed() && isSupported;
}

export function useCanCreatePortfolioTransfers(): boolean {
  const canDeposit = useGetCanDeposit();
  return useAreIncomingPortfolioTransfersAllowed() && canDeposit;
}

/** ISAs may move as cash without the switch, but as they are only with it. */
export function useCanCreateIsaInSpecieTransfers(): boolean {
  const isEnabled = useFeaturesEdgeFlag('portfolioTransfersEnabled');
  const canCreate = useCanCreatePortfolioTransfers();
  return useAccountTradingType() === 'ISA' && canCreate && isEnabled;
}

export function usePortfolioTransfersDisclaimer(): 'coming-soon' | 'roll-out' | undefined {
  const isSupported = useCustomerState(selectIsDealerSupportedForPortfolioTransfers);
  const isAllowed = useAreIncomingPortfolioTransfersAllowed();
  const tradingType = useAccountTradingType();
  if (!isSupported) return 'coming-soon';
  return isAllowed || tradingType === 'CASH_ISA' ? undefined : 'roll-out';
}
