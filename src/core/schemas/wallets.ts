import { z } from 'zod';

export const PotTypeSchema = z.enum(['invest', 'spending']);
export type PotType = z.infer<typeof PotTypeSchema>;

const PotsSchema = z.object({
  investPot: z.number(),
  spendingPot: z.number(),
  /** The same pots in another currency. */
  converted: z.object({ currencyCode: z.string(), investPot: z.number(), spendingPot: z.number() }).optional(),
});

/** By currency code. */
export const PotsMoveFundsLimitsSchema = z.record(z.string(), PotsSchema);

const ReceivedWalletSchema = PotsSchema.extend({ primary: z.boolean().default(false) });
export type Wallet = z.infer<typeof ReceivedWalletSchema> & { currencyCode: string };

/** By currency code, which each wallet also carries. */
export const WalletsByCurrencySchema = z
  .record(z.string(), ReceivedWalletSchema)
  .transform((wallets): Record<string, Wallet> =>
    Object.fromEntries(Object.entries(wallets).map(([currencyCode, wallet]) => [currencyCode, { currencyCode, ...wallet }])),
  );
export type WalletsByCurrency = z.infer<typeof WalletsByCurrencySchema>;

/** @public */
export const WalletsSupportedCurrenciesResponseSchema = z.object({ supportedCurrencies: z.array(z.object({ code: z.string() })) });
