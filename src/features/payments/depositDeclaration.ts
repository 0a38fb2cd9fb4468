import { z } from 'zod';
import { safeStringUnion } from '@/core/schemas/tolerant';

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

export type DepositDeclarationOrigin = z.infer<typeof DepositDeclarationOriginSchema>;

export const DepositDeclarationStatusSchema = z.enum(['FILLED', 'UNFILLED', 'CANCELED', 'UNAVAILABLE']);
export const DepositDeclarationStatusResponseSchema = z.object({ accountId: z.number(), status: DepositDeclarationStatusSchema });

/** What is to be declared: who paid in more than the limit within the period says where it comes from. */
export const DepositDeclarationDetailsResponseSchema = z.object({
  depositAmount: z.number().nullish(),
  limit: z.number(),
  limitCurrency: z.string(),
  /** A source that is new on the service must not keep customers from naming another. */
  origins: z
    .array(safeStringUnion(DepositDeclarationOriginSchema.options))
    .transform((origins) => origins.filter((origin) => origin !== 'UNKNOWN')),
  periodInDays: z.number(),
});
export type DepositDeclarationDetails = z.infer<typeof DepositDeclarationDetailsResponseSchema>;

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

export type DeclarationConfig =
  /** The money has come. The customer has pressed nothing for it, and may be in the middle of something. */
  | { mode: 'bank-transfer' }
  /** They are about to pay. The payment takes the declaration along, unless that `isSentAhead`. */
  | { mode: 'deposit'; depositAmount: number; currency: string; isSentAhead?: boolean };

export type DeclarationCallbacks = { onWillOpen?: () => void; onWillClose?: () => void };

/** Asks where the money comes from. Unchecked when the customer left it. */
export const startKoraDepositDeclarationFlow = async (
  config: DeclarationConfig,
  callbacks?: DeclarationCallbacks,
): Promise<DepositDeclaration> => (await import('./declaration/declareDeposit')).declareDeposit(config, callbacks);
