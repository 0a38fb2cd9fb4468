import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createGenericInterceptor } from '@/core/api/interceptors';
import {
  AvailableDepositMethodsResponse,
  BankAccountInputTypeSchema,
  BankDetailsSchema,
  DepositFeesByCurrencySchema,
  DepositLimitsByCurrencySchema,
  LastUsedDepositMethodSchema,
  NoDepositFee,
  type SavedDepositMethod,
  SavedDepositMethodSchema,
  SavedDepositMethodsResponseSchema,
} from '@/core/schemas/depositMethods';
import { tolerantArray } from '@/core/schemas/tolerant';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';
import { refreshPaymentMethods } from './customerPaymentMethods';
import { getIsPhoneWalletOffered, settlePhoneWallets } from './methods/phoneWallets';

/** What money is paid in for. */
export const DepositCategorySchema = z.enum(['deposit', 'recurring-deposit', 'autoinvest']);

const forever = { staleAfterMs: 'never', garbageCollectAfterMs: 'never' } as const;

export const useGetAvailableDepositMethods = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAvailableDepositMethods',
      method: 'GET',
      path: '/rest/payments/v4/available-payment-methods/:category',
      payload: { path: { category: DepositCategorySchema } },
      response: AvailableDepositMethodsResponse.transform((methods) => methods.filter(({ name }) => getIsPhoneWalletOffered(name))),
    },
    interceptors: [
      createGenericInterceptor(async (_, context) => {
        await settlePhoneWallets();
        return context.continue();
      }),
    ],
  },
  options: forever,
});

export const useGetSavedDepositMethods = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSavedDepositMethods',
      method: 'GET',
      path: '/rest/v3/used-methods/:category',
      payload: { path: { category: DepositCategorySchema } },
      response: SavedDepositMethodsResponseSchema,
    },
  },
});

/** The service has just saved it. */
export const addSavedDepositMethod = (method: SavedDepositMethod): void =>
  void useGetSavedDepositMethods.updateData(
    () => true,
    (methods) => [...methods.filter(({ id }) => id !== method.id), method],
  );

export const useGetSavedDepositMethod = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSavedDepositMethod',
      method: 'GET',
      path: '/rest/providers/:providerId/used-methods/:id',
      payload: { path: { providerId: z.number(), id: z.string() } },
      response: SavedDepositMethodSchema,
    },
  },
  options: forever,
});

export const useGetLastUsedDepositMethod = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getLastUsedDepositMethod',
      method: 'GET',
      path: '/rest/v3/used-methods/last',
      response: LastUsedDepositMethodSchema.nullable(),
    },
  },
});

export const useGetDepositFees = createUseEndpoint({
  endpoint: { route: { name: 'getDepositFees', method: 'GET', path: '/rest/v2/deposit-fees', response: DepositFeesByCurrencySchema } },
});
oldAfterMovedMoney(useGetSavedDepositMethods, useGetLastUsedDepositMethod, useGetDepositFees);

/** Nothing without a currency. */
export const useGetDepositFee = ({ query: { currency } }: { query: { currency?: string } }) =>
  useGetDepositFees({}, { select: (fees) => (currency ? (fees[currency] ?? NoDepositFee) : null) });

export const useGetDepositLimits = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getDepositLimits',
      method: 'GET',
      path: '/rest/v2/deposit-limits/:providerId',
      payload: { path: { providerId: z.number() } },
      response: DepositLimitsByCurrencySchema,
    },
  },
  options: { staleAfterMs: 'never' },
});

/** Nothing without a currency, and no request without a provider. */
export const useGetDepositLimit = ({
  path: { providerId },
  query: { currency },
}: {
  path: { providerId?: number };
  query: { currency?: string };
}) =>
  useGetDepositLimits(providerId === undefined ? null : { path: { providerId } }, {
    select: (limits) => (currency ? limits[currency] : null),
  });

export const useGetDepositSuggestedAmounts = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getDepositSuggestedAmounts',
      method: 'GET',
      path: '/rest/v2/deposit-limits/:providerId/suggested',
      payload: { path: { providerId: z.number() }, query: { currency: z.string() } },
      response: z.array(z.number()),
    },
    options: { retryAttempts: 2 },
  },
});

/** Where the service's own accounts are, for whoever pays by bank transfer. */
export const useGetDepositBankTransferBankDetails = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getDepositBankTransferBankDetails',
      method: 'GET',
      path: '/rest/v5/deposit/bank-accounts',
      response: z.array(BankDetailsSchema),
    },
  },
  options: forever,
});

export const useGetAddBankAccountInputConfig = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAddBankAccountInputConfig',
      method: 'GET',
      path: '/rest/v2/payments/bank/init-info',
      response: z.object({ bankAccountInfoDescriptors: tolerantArray(BankAccountInputTypeSchema), sepaCountryCodes: z.array(z.string()) }),
    },
  },
  options: forever,
});

/** Bank accounts that the customer's bank has connected. */
export const useGetTrueLayerBankAccounts = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getTrueLayerBankAccounts',
      method: 'GET',
      path: '/rest/v3/bank-accounts/truelayer',
      payload: { query: { type: z.enum(['PRIMARY', 'NON_PRIMARY', 'ALL']) } },
      response: z.array(SavedDepositMethodSchema),
    },
  },
});

/** From then on deposits come from it. */
export const useConnectTrueLayerBankAccountForDeposit = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'connectTrueLayerBankAccountForDeposit',
      method: 'PUT',
      path: '/rest/v2/bank-accounts/truelayer/primary/:bankAccountId',
      payload: { path: { bankAccountId: z.string() } },
    },
    options: { isIdempotent: true },
  },
  onDidExecute: refreshPaymentMethods,
});
