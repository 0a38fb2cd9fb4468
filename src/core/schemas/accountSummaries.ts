import { z } from 'zod';
import { reportError } from '@/core/util/reportError';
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

type RecordList<Item> = {
  items: Item[];
  /** Tickers of records that couldn't be read: what was known of these still holds. */
  unreadable?: string[];
};

/** A record that can't be read costs itself, not the account's whole picture. The first is reported: rooms send several lists a second. */
function listOf<Item extends z.ZodType>(item: Item) {
  let isReported = false;
  const schema = z.object({ items: z.array(z.unknown()) }).transform((list): RecordList<z.output<Item>> => {
    const unreadable: string[] = [];
    const items = list.items.flatMap((entry) => {
      const result = item.safeParse(entry);
      if (result.success) return [result.data];
      if (!isReported) reportError(result.error, 'Record of an account');
      isReported = true;
      unreadable.push(String((entry as { code?: unknown } | null)?.code));
      return [];
    });
    return unreadable.length > 0 ? { items, unreadable } : { items };
  });
  return schema as unknown as z.ZodType<RecordList<z.output<Item>>, { items: z.input<Item>[] }>;
}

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

/** As older services send it. */
const FlatEquitySummarySchema = z
  .object({ cash: z.unknown(), positions: z.unknown(), equityOrders: z.unknown(), equityValueOrders: z.unknown() })
  .transform(({ cash, positions, equityOrders, equityValueOrders }) => {
    const lists = { open: { items: positions }, orders: { items: equityOrders }, valueOrders: { items: equityValueOrders } };
    return { cash, ...lists } as z.input<typeof AccountResponseEquityRawSchema>;
  })
  .pipe(AccountResponseEquityRawSchema);

export const AccountResponseEquitySchema = z
  .union([AccountResponseEquityRawSchema, FlatEquitySummarySchema])
  .transform((summary) => ({ ...summary, category: 'equity' as const }));
export type AccountResponseEquity = z.output<typeof AccountResponseEquitySchema>;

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
