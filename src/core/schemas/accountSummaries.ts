import { z } from 'zod';
import { OpenPositionSchema } from './openPosition';
import {
  CryptoQuantityPendingOrderSchema,
  CryptoValuePendingOrderSchema,
  EquityQuantityPendingOrderSchema,
  EquityValuePendingOrderSchema,
  IfThenPendingOrderSchema,
  LimitStopPendingOrderSchema,
} from './pendingOrders';

/** Loose: figures that are new on the service reach the stores too. */
export const CashSchema = z.looseObject({
  /** Of the open positions. */
  ppl: z.number(),
  /** Realised. */
  result: z.number(),
  total: z.number(),

  // CFD
  margin: z.number().nullish(),
  free: z.number().nullish(),
  /** In percent. */
  indicator: z.number().nullish(),
  fxFee: z.number().optional(),
  dividend: z.number().optional(),
  interest: z.number().optional(),

  // Invest and crypto
  blockedForStocks: z.number().nullish(),
  pieCash: z.number().nullish(),
  stockInvestment: z.number().nullish(),
  investPot: z.number().nullish(),
  spendingPot: z.number().nullish(),
  netDeposit: z.number().nullish(),
});
export type Cash = z.output<typeof CashSchema>;

const listOf = <Item extends z.ZodType>(item: Item) => z.object({ items: z.array(item) });

export const AccountResponseCfdSchema = z
  .object({
    cash: CashSchema,
    open: listOf(OpenPositionSchema),
    limitStop: listOf(LimitStopPendingOrderSchema),
    ifThen: listOf(IfThenPendingOrderSchema),
  })
  .transform((summary) => ({ ...summary, category: 'cfd' as const }));
export type AccountResponseCfd = z.output<typeof AccountResponseCfdSchema>;

/** Without the tag, so that it can be extended. */
export const AccountResponseEquityRawSchema = z.object({
  cash: CashSchema,
  open: listOf(OpenPositionSchema),
  orders: listOf(EquityQuantityPendingOrderSchema),
  valueOrders: listOf(EquityValuePendingOrderSchema),
});
export type AccountResponseEquity = z.output<typeof AccountResponseEquityRawSchema> & { category: 'equity' };

export const AccountResponseCryptoSchema = z
  .object({
    cash: CashSchema,
    open: listOf(OpenPositionSchema),
    orders: listOf(CryptoQuantityPendingOrderSchema),
    valueOrders: listOf(CryptoValuePendingOrderSchema),
  })
  .transform((summary) => ({ ...summary, category: 'crypto' as const }));
export type AccountResponseCrypto = z.output<typeof AccountResponseCryptoSchema>;

/** The whole trading picture of an account: cash, open positions, pending orders. */
export type AccountSummary = AccountResponseCfd | AccountResponseEquity | AccountResponseCrypto;
