import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { TwoFactorAuthenticationRequired } from '@/core/api/TwoFactorAuthenticationRequired';
import { SavedDepositMethodSchema } from '@/core/schemas/depositMethods';
import { removeDelimiters } from './bank-account/bankAccountValidations';
import { refreshPaymentMethods } from './customerPaymentMethods';

/** Wrap it in `withTwoFactorAuthenticationHandling`. */
export const useAddBankAccount = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'addBankAccount',
      method: 'POST',
      path: '/rest/v4/payment-accounts/bank',
      payload: {
        body: z.object({
          /** Or an account number, where banks have no IBAN. */
          iban: z.string().transform((text) => removeDelimiters(text.trim()).toUpperCase()),
          /** Or a sort code or a BSB. */
          swiftCode: z
            .string()
            .transform((text) => text.trim().toUpperCase())
            .optional(),
        }),
      },
      response: SavedDepositMethodSchema,
      errors: { TwoFactorAuthenticationRequired },
    },
  },
  onDidExecute: refreshPaymentMethods,
});
