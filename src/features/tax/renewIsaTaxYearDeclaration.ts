import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';

export const useRenewIsaTaxYearDeclaration = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'renewIsaTaxYearDeclaration', method: 'POST', path: '/rest/v2/customer/isa/renew', payload: {} },
    options: { isIdempotent: true },
  },
});
