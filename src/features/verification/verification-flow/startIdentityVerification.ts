import type { FlowStartParams } from '@/features/flows/flowState';
import { openFlow } from '@/features/flows/openFlow';
import type { IdentityVerificationRequest } from '@/store/customer/customerCallbacks';
import { isActivationStateRelevantForCurrentCustomer } from '@/store/onboarding/activationState';
import { getIdentityVerificationFlowStartParams } from '../verificationStart';

const scheduled = { schedule: 'when-free', id: 'identity-verification' } as const;

/** Starts the flow, and gives what withdraws it while it waits; nothing when there is nothing to verify. */
export function startIdentityVerification(request: IdentityVerificationRequest): (() => boolean) | undefined {
  // A new account begins with other steps.
  if (!isActivationStateRelevantForCurrentCustomer()) return undefined;
  const params: FlowStartParams<'identity-verification'> | undefined = getIdentityVerificationFlowStartParams(request);
  return params && openFlow({ ...params, layerDescriptor: request.shouldSchedule ? { priority: scheduled } : undefined });
}
