import { z } from 'zod';

const amounts = { depositedAmount: z.number(), receivedTaxRelief: z.number(), pendingTaxRelief: z.number() };

/** Of the current tax year, in the account's currency. */
export const SippContributionsSchema = z.object({
  contributionRestrictionReason: z.enum(['NONE', 'MPAA']),
  ...amounts,
  /** From April on. */
  monthlyBreakdown: z.array(z.object(amounts)),
});
export type SippContributions = z.infer<typeof SippContributionsSchema>;
export type SippMonth = SippContributions['monthlyBreakdown'][number];
