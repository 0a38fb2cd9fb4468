import type { AuthorizationReason } from '@/features/verification/useVerifyAuthorization';
import type { Customer } from './customers';
import { Refusal } from './service';

/** Where a customer stands who has to prove once more who they are. */
export const identityProofs = new WeakMap<Customer, Map<AuthorizationReason, 'checked' | 'submitted' | 'done'>>();

/** Refuses until the customer has proven who they are; each proof is good for one authorisation. */
export function takeIdentityProof(customer: Customer, reason: AuthorizationReason): void {
  const proof = identityProofs.get(customer)?.get(reason);
  const type = proof === 'submitted' ? 'PendingReverification' : 'ReverificationRequired';
  if (proof !== 'done') throw new Refusal(400, { code: 'BusinessException', context: { type } });
  identityProofs.get(customer)?.delete(reason);
}
