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
import { readableItems } from './tolerant';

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

// One that can't be read costs itself, not the account's whole picture.
const positions = readableItems(OpenPositionSchema, 'an open position');
const orders = <Item extends z.ZodType>(item: Item) => readableItems(item, 'a pending order');
const listOf = <Items extends z.ZodType>(items: Items) => z.object({ items });

export const AccountResponseCfdSchema = z
  .object({
    cash: CashSchema,
    open: listOf(positions),
    limitStop: listOf(orders(LimitStopPendingOrderSchema)),
    ifThen: listOf(orders(IfThenPendingOrderSchema)),
  })
  .transform((summary) => ({ ...summary, category: 'cfd' as const }));
export type AccountResponseCfd = z.output<typeof AccountResponseCfdSchema>;

/** Without the tag, so that it can be extended. */
export const AccountResponseEquityRawSchema = z.object({
  cash: CashSchema,
  open: listOf(positions),
  orders: listOf(orders(EquityQuantityPendingOrderSchema)),
  valueOrders: listOf(orders(EquityValuePendingOrderSchema)),
});

/** As older services send it. */
const FlatEquitySummarySchema = z
  .object({
    cash: CashSchema,
    positions,
    equityOrders: orders(EquityQuantityPendingOrderSchema),
    equityValueOrders: orders(EquityValuePendingOrderSchema),
  })
  .transform((summary) => ({
    cash: summary.cash,
    open: { items: summary.positions },
    orders: { items: summary.equityOrders },
    valueOrders: { items: summary.equityValueOrders },
  }));

export const AccountResponseEquitySchema = z
  .union([AccountResponseEquityRawSchema, FlatEquitySummarySchema])
  .transform((summary) => ({ ...summary, category: 'equity' as const }));
export type AccountResponseEquity = z.output<typeof AccountResponseEquitySchema>;

export const AccountResponseCryptoSchema = z
  .object({
    cash: CashSchema,
    open: listOf(positions),
    orders: listOf(orders(CryptoQuantityPendingOrderSchema)),
    valueOrders: listOf(orders(CryptoValuePendingOrderSchema)),
  })
  .transform((summary) => ({ ...summary, category: 'crypto' as const }));
export type AccountResponseCrypto = z.output<typeof AccountResponseCryptoSchema>;

/** The whole trading picture of an account: cash, open positions, pending orders. */
export type AccountSummary = AccountResponseCfd | AccountResponseEquity | AccountResponseCrypto;
