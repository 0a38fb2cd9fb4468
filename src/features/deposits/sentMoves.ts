import { z } from 'zod';
import { createSentWrites } from '@/core/api/sentWrites';
import { TradingTypeSchema } from '@/core/schemas/accountKinds';

/** As it was just before. */
const AccountSchema = z.object({
  accountId: z.number(),
  currency: z.string(),
  tradingType: TradingTypeSchema,
  freeForWithdraw: z.number(),
});
const SentMoveSchema = z.object({ from: AccountSchema, to: AccountSchema, amountFrom: z.number(), amountTo: z.number() });
export type SentMove = z.infer<typeof SentMoveSchema>;

export const sentMoves = createSentWrites('sentMoves', SentMoveSchema, 'customerId');
