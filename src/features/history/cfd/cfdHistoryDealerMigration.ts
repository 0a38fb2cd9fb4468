import { z } from 'zod';

export const CfdHistoryDealerMigrationResponseSchema = z.object({
  accountId: z.number(),
  migrationDateTime: z.string(),
  currencyCode: z.string(),
});
export type CfdHistoryDealerMigrationResponse = z.infer<typeof CfdHistoryDealerMigrationResponseSchema>;

/** A migrated account's records from before that date belong to its old account. @public */
export const CfdHistoryDealerMigrationSchema = z.discriminatedUnion('state', [
  CfdHistoryDealerMigrationResponseSchema.extend({ state: z.literal('migrated') }),
  z.object({ state: z.literal('not-migrated') }),
]);
