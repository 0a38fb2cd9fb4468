import { z } from 'zod';
import { SippContributionsSchema } from '@/core/schemas/sippContributions';
import { createDirectClient } from '@/core/socket/createDirectClient';
import { DepositDeclarationStatusSchema } from './depositDeclaration';
import { TrueLayerMandateInfoSchema } from './trueLayerEndpoints';

/** What the service tells of the customer's money unasked. */
export const paymentsWsClient = createDirectClient({
  events: {
    incoming: {
      /** Of many kinds: who follows one reads the rest of it. */
      'account-events': { schema: z.looseObject({ type: z.string() }) },
      /** Any message to the customer: it may be about a payment. */
      'platform-message': { schema: z.object({}) },
      /** Whether a bank lets a recurring payment be collected. */
      'truelayer-mandate-updates': { schema: z.object({ mandate: TrueLayerMandateInfoSchema }) },
      /** Somebody paid in much, and says where it comes from. */
      'deposit-declaration-updates': { schema: z.object({ status: DepositDeclarationStatusSchema }) },
      /** What was paid into the customer's pension this year has changed. */
      'sipp-details-updated': { schema: z.object({ details: SippContributionsSchema }) },
    },
  },
});
