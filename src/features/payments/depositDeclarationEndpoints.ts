import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import {
  DepositDeclarationDetailsResponseSchema,
  DepositDeclarationSchema,
  DepositDeclarationStatusResponseSchema,
} from './depositDeclaration';

export const useGetDepositDeclarationState = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getDepositDeclarationState',
      method: 'GET',
      path: '/rest/deposit-declarations/state',
      response: DepositDeclarationStatusResponseSchema,
    },
  },
  options: { garbageCollectAfterMs: 'never' },
});

export const useGetDepositDeclarationDetails = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getDepositDeclarationDetails',
      method: 'GET',
      path: '/rest/v2/deposit-declarations/details',
      response: DepositDeclarationDetailsResponseSchema,
    },
  },
});

export const useFillDepositDeclaration = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'fillDepositDeclaration',
      method: 'POST',
      path: '/rest/v2/deposit-declarations/fill',
      payload: { body: DepositDeclarationSchema },
    },
    options: { isIdempotent: true },
  },
});
