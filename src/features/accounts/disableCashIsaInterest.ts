import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { useGetCashIsaSummary } from '@/features/wallets/cashIsaEndpoints';
import { refreshInterest } from '@/features/wallets/interestEndpoints';

/** While it earns interest, a cash ISA can't be closed. */
export const useDisableCashIsaInterest = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'disableCashIsaInterest', method: 'PUT', path: '/rest/cash-isa/disable-interest' },
    options: { isIdempotent: true },
  },
  onDidExecute() {
    useGetCashIsaSummary.invalidate({});
    refreshInterest();
  },
});
