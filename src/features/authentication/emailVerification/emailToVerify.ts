import { createCustomerStore } from '@/core/util/stores';
import { useCustomerEmail } from '@/store/customer/customer';

/** What the customer has changed their address to since they logged in; `unanswered`: or may have. */
export const useEmailToVerify = createCustomerStore<{ email?: string; unanswered?: string }>(() => ({}));

export function useUnverifiedEmail(): string {
  const logInEmail = useCustomerEmail();
  return useEmailToVerify(({ email }) => email) ?? logInEmail ?? '';
}
