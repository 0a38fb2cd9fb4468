/*
 * Checks an account as the service describes it: a trading type that the app doesn't know is
 * tolerated, but an unlisted `type` fails the parse.
 */
import { z } from 'zod';
import { SubSystemSchema, TradingTypeSchema } from './accountKinds';

export const AccountSchema = z.object({
  id: z.number(),
  lastSwitchedDate: z.string().nullish(),
  tradingType: TradingTypeSchema,
  type: SubSystemSchema,
  readyToTrade: z.boolean(),
  currencyCode: z.string(),
});
export type Account = z.infer<typeof AccountSchema>;

/** The client category of a CFD account. */
export const ProAccountTypeSchema = z.enum(['PROFESSIONAL', 'STANDARD_EU', 'STANDARD_NON_EU', 'DEMO_STANDARD', 'DEMO_PRO']);
