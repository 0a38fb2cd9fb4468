import { z } from 'zod';
import { createSentWrites } from '@/core/api/sentWrites';
import { PotTypeSchema, WalletsByCurrencySchema } from '@/core/schemas/wallets';

const SentExchangeSchema = z.object({
  potType: PotTypeSchema,
  fromCurrency: z.string(),
  toCurrency: z.string(),
  fromAmount: z.number(),
  toAmount: z.number(),
  side: z.enum(['from', 'to']),
  /** The wallets just before. */
  before: WalletsByCurrencySchema,
});

export const sentExchanges = createSentWrites('sentExchanges', SentExchangeSchema, 'accountId');
