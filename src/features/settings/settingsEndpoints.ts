import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { LiveOnlyInterceptor, createReadyToTradeOnlyInterceptor } from '@/core/api/interceptors';
import { BeneficialOwnerResponseSchema, BeneficialOwnerStatusSchema } from '@/core/schemas/identityVerification';
import { WalletsCurrencyOptionsSchema, useGetWalletsCurrencyOptions } from '@/features/trading/walletsCurrencyOptions';

export const useSetWalletsCurrencyOptions = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setWalletsCurrencyOptions',
      method: 'PUT',
      path: '/rest/trading/v1/account/currency/settings',
      payload: { body: WalletsCurrencyOptionsSchema },
    },
    options: { isIdempotent: true },
    interceptors: [createReadyToTradeOnlyInterceptor()],
  },
  // Without an answer, only the service knows what holds now.
  onWillExecute: () => ({ undo() {}, refetch: () => useGetWalletsCurrencyOptions.execute({}, { staleAfterMs: 0 }) }),
  onDidExecute: (_answer, { body }) => useGetWalletsCurrencyOptions.setData({}, body),
});

const beneficialOwnerPath = '/rest/customers/v1/beneficial-owner';

/** Whether companies may learn who holds their shares, for those who may decide that. */
export const useGetBeneficialOwner = createUseEndpoint({
  endpoint: {
    route: { name: 'getBeneficialOwner', method: 'GET', path: beneficialOwnerPath, response: BeneficialOwnerResponseSchema },
    interceptors: [LiveOnlyInterceptor],
  },
});

export const useSetBeneficialOwnerStatus = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setBeneficialOwnerStatus',
      method: 'PUT',
      path: beneficialOwnerPath,
      payload: { body: z.object({ status: BeneficialOwnerStatusSchema }) },
    },
    options: { isIdempotent: true },
  },
  onWillExecute: ({ body: { status } }) => useGetBeneficialOwner.updateData({}, (owner) => void (owner.status = status)),
});
