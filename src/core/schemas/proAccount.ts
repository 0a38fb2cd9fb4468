import { z } from 'zod';
import { ProAccountTypeSchema } from './accounts';

/** @public */
export const ProAccountStateSchema = z.object({
  accountType: ProAccountTypeSchema.nullable(),
  eligibleForPro: z.boolean().nullable(),
});

export const ProAccountExperienceCriteriaSchema = z.object({
  role: z.string().optional(),
  employer: z.string().optional(),
  linkedin: z.string().optional(),
});
export type ProAccountExperienceCriteria = z.infer<typeof ProAccountExperienceCriteriaSchema>;

/** Whether the customer is a professional client, and how far the application is. */
export const ProAccountStatusT = z.union([
  z.object({ customerStatus: z.literal('inactive'), applicationStatus: z.undefined().optional() }),
  z.object({
    customerStatus: z.literal('inactive'),
    applicationStatus: z.enum(['initialized', 'submitted', 'rejected', 'pending-client', 'cancelled', 'completed']),
    applicationId: z.number(),
    portfolio: z.array(z.string()).optional(),
    trades: z.array(z.string()).optional(),
    experience: ProAccountExperienceCriteriaSchema.optional(),
  }),
  z.object({
    customerStatus: z.literal('active'),
    applicationStatus: z.enum(['approved', 'completed']).optional(),
    applicationId: z.number().optional(),
  }),
]);
export type ProAccountStatus = z.infer<typeof ProAccountStatusT>;
