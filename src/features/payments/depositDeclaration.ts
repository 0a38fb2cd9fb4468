import { z } from 'zod';
import { notBuilt } from '@/core/util/notBuilt';

export const DepositDeclarationOriginSchema = z.enum([
  'EMPLOYMENT_INCOME',
  'SALE_OF_PROPERTY',
  'LOTTERY_WINNINGS',
  'SAVINGS',
  'ROYALTIES',
  'GIFT',
  'DIVORCE_SETTLEMENT',
  'INHERITANCE',
  'DIVIDENDS_OR_COMPANY_PROFITS',
  'OTHER',
]);

export const DepositDeclarationStatusSchema = z.enum(['FILLED', 'UNFILLED', 'CANCELED', 'UNAVAILABLE']);
export const DepositDeclarationStatusResponseSchema = z.object({ accountId: z.number(), status: DepositDeclarationStatusSchema });

/** What is to be declared: who paid in more than the limit within the period says where it comes from. */
export const DepositDeclarationDetailsResponseSchema = z.object({
  depositAmount: z.number().nullish(),
  limit: z.number(),
  limitCurrency: z.string(),
  origins: z.array(DepositDeclarationOriginSchema),
  periodInDays: z.number(),
});

/** Travels with a deposit by card or phone wallet. */
export const DepositDeclarationSchema = z.discriminatedUnion('checked', [
  z.object({ checked: z.literal(false) }),
  z.object({
    checked: z.literal(true),
    origin: DepositDeclarationOriginSchema,
    details: z.record(z.string(), z.string().optional()),
  }),
]);
export type DepositDeclaration = z.infer<typeof DepositDeclarationSchema>;

type Config = { mode: 'bank-transfer' } | { mode: 'deposit'; depositAmount: number; currency: string };

/** Asks where the money comes from. Unchecked when the customer left it. */
export const startKoraDepositDeclarationFlow = (_config: Config): Promise<DepositDeclaration> =>
  notBuilt('declaring where a deposit comes from', Promise.resolve({ checked: false }));
