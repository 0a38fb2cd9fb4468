import { AmplitudeExperiments } from '@/core/analytics/amplitudeExperiments';
import { getFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import type { CustomerActivationState, CustomerBankAccountVerificationProvider } from '@/core/schemas/activationState';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';

// Some customers also show, while they prove who they are, that a bank account is theirs.

/** What the customer transfers, so that the account is known by it. */
export const transferTerms = { currencyCode: 'EUR', minAmount: 1 } as const;

const findVerification = (state: Pick<CustomerActivationState, 'activeIdVerifications'> | null) =>
  state?.activeIdVerifications?.find((verification) => verification.type === 'BANK_ACCOUNT_VERIFICATION');

export const getIsBankAccountVerificationActive = (state: Pick<CustomerActivationState, 'activeIdVerifications'>): boolean =>
  findVerification(state) !== undefined;

/** By whom the account is verified, as the service knows it. */
export const getBavProvider = (): CustomerBankAccountVerificationProvider | undefined =>
  findVerification(useGetCustomerActivationState.getData({}))?.provider;

export const getSelectedBavMethod = (
  state: { selectedBankAccountVerificationProvider?: CustomerBankAccountVerificationProvider } = {},
): CustomerBankAccountVerificationProvider => state.selectedBankAccountVerificationProvider ?? getBavProvider() ?? 'FOURTHLINE';

/** Whether only a transfer to the service's own account is offered. */
export function shouldForceInternalBav(): boolean {
  const { internalBavPrioritized, amplitudeABTestingEnabled } = getFeaturesEdgeFlag('bavFlowConfig');
  if (!internalBavPrioritized) return false;
  return !amplitudeABTestingEnabled || AmplitudeExperiments.getVariant('bav-flow-option').value !== 'fourthline-flow';
}
