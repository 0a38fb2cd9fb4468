import {
  fetchFeaturesEdge,
  getFeaturesEdgeOptions,
  useFeaturesEdgeFlag,
  useFeaturesEdgeOptions,
  useGetFeaturesEdge,
} from '@/core/flags/featuresEdge';
import { getCanDeposit, useGetCanDeposit } from '@/features/payments/canDeposit';
import {
  type CustomerState,
  type LoggedInCustomerState,
  getCustomerState,
  useAccountTradingType,
  useCustomerState,
} from '@/store/customer/customer';
import { handleForbiddenActionForInactiveAccount } from '@/store/onboarding/readyToTrade';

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

/** Why nothing can be moved yet. Nobody hears that before the service has said whether it is switched on. */
function getPortfolioTransfersDisclaimer(customer: Customer, isEnabled = true): 'coming-soon' | 'roll-out' | undefined {
  if (!selectIsDealerSupportedForPortfolioTransfers(customer)) return 'coming-soon';
  const isAllowed = getAreIncomingPortfolioTransfersAllowed(customer, isEnabled);
  return isAllowed || getTradingType(customer) === 'CASH_ISA' ? undefined : 'roll-out';
}

export function usePortfolioTransfersDisclaimer() {
  const isEnabled = useGetFeaturesEdge(useFeaturesEdgeOptions()).data?.portfolioTransfersEnabled;
  return useCustomerState((customer) => getPortfolioTransfersDisclaimer(customer, isEnabled));
}

/** Shares of an ISA are sold before they move, whoever moves them. Nobody hears that, either, before it is known. */
export function useIsIsaMovedAsCash(): boolean {
  const isEnabled = useGetFeaturesEdge(useFeaturesEdgeOptions()).data?.portfolioTransfersEnabled;
  return useAccountTradingType() === 'ISA' && isEnabled === false;
}

async function getIsSwitchedOn(): Promise<boolean | undefined> {
  const scope = getFeaturesEdgeOptions();
  const known = scope && useGetFeaturesEdge.getData(scope);
  if (known) return known.portfolioTransfersEnabled;
  const flags = await fetchFeaturesEdge();
  if (flags.ok) return flags.data.portfolioTransfersEnabled;
  flags.error.handle?.();
  return undefined;
}

/**
 * For a press: asks for what isn't known yet, by which the steps also decide what is sold. Whoever can't go on is led to what is missing,
 * or has the disclaimer before them.
 */
export async function ensureCanCreatePortfolioTransfers(): Promise<boolean> {
  const isEnabled = await getIsSwitchedOn();
  if (isEnabled === undefined) return false;
  const canDeposit = await getCanDeposit();
  const customer = getCustomerState();
  if (canDeposit && getAreIncomingPortfolioTransfersAllowed(customer, isEnabled)) return true;
  if (!getPortfolioTransfersDisclaimer(customer, isEnabled)) handleForbiddenActionForInactiveAccount('portfolio-transfers');
  return false;
}
