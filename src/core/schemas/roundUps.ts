import { z } from 'zod';

export const RoundUpsSettingsTypeSchema = z.enum(['SPARE_CHANGE', 'CASHBACK']);
export type RoundUpsSettingsType = z.infer<typeof RoundUpsSettingsTypeSchema>;

/** What a card payment or a cashback put into a pie. */
export const RoundUpsTransactionSchema = z.object({
  id: z.number(),
  settingsId: z.number(),
  pieId: z.number(),
  investedMoney: z.object({ amount: z.number(), currencyCode: z.string() }),
  clientReferenceId: z.string(),
  /** The card payment that was rounded up, or the cashback that was invested. */
  sourceId: z.number(),
  timeCreated: z.string(),
});
export type RoundUpsTransaction = z.infer<typeof RoundUpsTransactionSchema>;
