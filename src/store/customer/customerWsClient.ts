import { z } from 'zod';
import { CustomerActivationStateSchema } from '@/core/schemas/activationState';
import { orEmptyText, safeStringUnion } from '@/core/schemas/tolerant';
import { createDirectClient } from '@/core/socket/createDirectClient';

/** What the service wants to know of the customer again, if anything. */
export const CustomerDueDiligenceInfoSchema = z.object({
  currentFlow: safeStringUnion([
    'verification-recheck',
    'verification-document',
    'pro-account-applications',
    'marketing-consent',
  ]).optional(),
});

/** What the service tells of the customer unasked. */
export const customerWsClient = createDirectClient({
  events: {
    incoming: {
      'session-expired': { schema: safeStringUnion(['invalidated', 'missing', 'invalid']) },
      'customer-activation-state': { schema: z.object({ customerActivationState: CustomerActivationStateSchema }) },
      'account-ready-to-trade': { schema: z.object({ account: z.object({ id: z.number(), readyToTrade: z.boolean() }) }) },
      'account-type-changed': { schema: z.object({ accountId: z.number() }) },
      'autofill-response-received': { schema: z.object({ mismatch: z.boolean() }) },
      'due-diligence-update': { schema: orEmptyText(CustomerDueDiligenceInfoSchema) },
      'deprecated-version': {
        schema: z.object({ type: z.enum(['app', 'os']), severity: z.enum(['deprecated', 'unsupported']) }),
      },
    },
  },
});
