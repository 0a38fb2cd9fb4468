/*
 * Reads the rows and pages of the CFD history and evens out their forms: amounts in text become
 * numbers, a link to the next page becomes its number, orders and positions get a top-level `id`,
 * and transactions get signs. Row schemas are built into page schemas, whose strict `data` array
 * the endpoints replace with one that tolerates bad rows. Fees and transactions come in one of two
 * forms, with a single amount or with gross and net, which the unions keep apart.
 */
import { z } from 'zod';
import { TradingTypeSchema } from '@/core/schemas/accountKinds';
import { safeStringUnion } from '@/core/schemas/tolerant';
import { TradingDirectionSchema } from '@/core/schemas/tradingDirection';
import { readNumber } from '@/core/util/readNumber';

/** The kinds of history, in the order of their tabs. */
export const CfdHistoryTypesList = [
  'result',
  'closed-positions',
  'orders',
  'dividends',
  'transactions',
  'overnight-holding-fee',
  'interest-on-cash',
  'taxes',
] as const;
export type CfdHistoryType = (typeof CfdHistoryTypesList)[number];

export const CfdHistoryItemBaseInfoSchema = z.object({ id: z.string(), name: z.string() });

export const CfdHistoryPositionEventTypeSchema = safeStringUnion(['opened', 'closed', 'modified']);

/** An amount that comes as a number or as text, perhaps with its unit ("7 EUR", "7%"); not-a-number for any other text. */
export const CfdHistoryNumberValuesTransformSchema = z.union([
  z.number(),
  z.string().transform((text) => readNumber(text.replace(/\s*[^\d\s.,]\D*$/, '')) ?? NaN),
]);

/** The next page's number, or nothing; also read from a link to that page. Never fails. */
export const CfdHistoryFooterNextPageSchema = z
  .union([z.number(), z.string().transform((link) => Number(/page=(\d+)/.exec(link)?.[1] ?? 0))])
  .transform((page) => page || undefined)
  .optional()
  .catch(undefined);

/**
 * The unit is cut off first, so "7 EUR" is read as "7"; "1,234.50" becomes NaN without failing, so
 * code that uses an amount must expect NaN. Null is refused, and a field that may be missing needs
 * `.optional()`.
 */
const amount = CfdHistoryNumberValuesTransformSchema;
/**
 * Lets a key be missing or undefined and refuses any other value. In a union this makes the two
 * forms exclude each other, and lets a check of one field against undefined tell the types apart.
 */
const absent = z.undefined().optional();
/**
 * A value it can't read ends the paging instead of failing the page: 0, null and a link without
 * "page=" all give undefined.
 */
const nextPage = CfdHistoryFooterNextPageSchema;
/** What a tab's rows come to. */
const sum = z.coerce.number<number | string | null>();

/**
 * The amounts here are plain numbers, so text fails the row, unlike in orders and positions.
 */
export const CfdHistoryDividendSchema = z.object({
  id: z.string(),
  positionId: z.string().optional(),
  transactionTime: z.string(),
  exDate: z.string().optional(),
  positionSize: z.number(),
  direction: TradingDirectionSchema,
  adjustmentRateGross: z.number().optional(),
  totalAdjustmentGross: z.number().optional(),
  withholdingTaxRatePercentage: z.number().optional(),
  withholdingTaxInstrumentCurrency: z.number().optional(),
  totalAdjustmentNetInstrumentCurrency: z.number().optional(),
  totalNet: z.number(),
  incomeTaxes: z.number().optional(),
  incomeTaxesCorrection: z.number().optional(),
  exchangeRate: z.number().optional(),
  code: z.string(),
});
export type CfdHistoryDividend = z.infer<typeof CfdHistoryDividendSchema>;

/**
 * `sum` is coerced: null gives 0 and "12.50" gives 12.5, but a missing sum or "12 EUR" becomes
 * NaN, which fails the page.
 */
export const CfdHistoryDividendsResponseSchema = z.object({ data: z.array(CfdHistoryDividendSchema), nextPage, sum });

/**
 * `id` is copied from the order number because the numbered lists identify their rows by a
 * top-level `id`.
 */
export const CfdHistoryOrderSchema = z
  .object({
    orderNumber: CfdHistoryItemBaseInfoSchema,
    direction: TradingDirectionSchema,
    code: z.string(),
    value: amount.optional(),
    quantity: z.number().optional(),
    currency: z.string(),
    targetPrice: amount,
    dateCreated: z.string(),
    dateModified: z.string(),
    type: z.string(),
    commission: amount,
    status: z.string(),
    executedPrice: amount.optional(),
    resultAfterFxFeeAccountCurrency: amount.optional(),
    realisedProfitLossAccountCurrency: amount.optional(),
    realisedProfitLossInstrumentCurrency: amount.optional(),
    instrumentToAccountConversionRate: amount.optional(),
    fxFeeAccountCurrency: amount.optional(),
    dividendAccountCurrency: amount.optional(),
    interestAccountCurrency: amount.optional(),
    resultPreTaxAccountCurrency: amount.optional(),
    taxesAccountCurrency: amount.optional(),
    incomeTaxesCorrection: amount.optional(),
    totalTaxRate: amount.optional(),
    netResultAccountCurrency: amount.optional(),
  })
  .transform((order) => ({ ...order, id: order.orderNumber.id }));
export type CfdHistoryOrder = z.infer<typeof CfdHistoryOrderSchema>;

export const CfdHistoryOrdersResponseSchema = z.object({ data: z.array(CfdHistoryOrderSchema), nextPage });

/**
 * The event's name serves as the `id`. Without it the order's id is joined with the time, "O1" and
 * "T1" to "O1T1", so that two rows with the same order number but different times stay apart.
 */
export const CfdHistoryPositionSchema = z
  .object({
    orderNumber: CfdHistoryItemBaseInfoSchema,
    code: z.string(),
    direction: TradingDirectionSchema,
    quantity: z.number().optional(),
    value: amount.optional(),
    price: amount,
    closePrice: amount,
    incomeTaxes: amount.optional(),
    incomeTaxesCorrection: amount.optional(),
    fxFee: amount.optional(),
    eventNumber: CfdHistoryItemBaseInfoSchema.partial(),
    eventType: CfdHistoryPositionEventTypeSchema,
    time: z.string(),
    openingTime: z.string(),
    resultPreTaxAccountCurrency: amount.optional(),
    totalTaxRate: amount.optional(),
    resultGrossInstrumentCurrency: amount.optional(),
    instrumentToAccountConversionRate: amount.optional(),
    interestAccountCurrency: amount.optional(),
    dividendAccountCurrency: amount.optional(),
    realisedProfitLossAccountCurrency: amount.optional(),
    realisedProfitLossInstrumentCurrency: amount.optional(),
    resultAfterFxFeeAccountCurrency: amount,
    netResultAccountCurrency: amount,
  })
  .transform((position) => ({ ...position, id: position.eventNumber.name ?? position.orderNumber.id + position.time }));
export type CfdHistoryPosition = z.infer<typeof CfdHistoryPositionSchema>;

export const CfdHistoryPositionsResponseSchema = z.object({ data: z.array(CfdHistoryPositionSchema), nextPage, sum });

const HoldingFeeSchema = z.object({
  id: z.string(),
  orderNumber: CfdHistoryItemBaseInfoSchema,
  code: z.string(),
  direction: TradingDirectionSchema,
  quantity: z.number(),
  time: z.string(),
});

/**
 * A row with `interest` beside gross and net matches neither form and fails; so does one with
 * gross but no net. Taxes belong to the second form alone.
 */
export const CfdHistoryOvernightHoldingFeeResponseSchema = z.object({
  data: z.array(
    z.union([
      HoldingFeeSchema.extend({
        interest: amount,
        interestGross: absent,
        interestNet: absent,
        incomeTaxes: absent,
        incomeTaxesCorrection: absent,
      }),
      HoldingFeeSchema.extend({
        interest: absent,
        interestGross: amount,
        interestNet: amount,
        incomeTaxes: amount.optional(),
        incomeTaxesCorrection: amount.optional(),
      }),
    ]),
  ),
  nextPage,
  sum,
});
export type CfdHistoryOvernightHoldingFeeResponse = z.infer<typeof CfdHistoryOvernightHoldingFeeResponseSchema>;
export type CfdHistoryOvernightHoldingFee = CfdHistoryOvernightHoldingFeeResponse['data'][number];

const TransactionSchema = z.object({
  id: z.string(),
  time: z.string(),
  type: z.string(),
  notes: z.string().nullable(),
  source: z.string().optional(),
  transactionId: z.string().nullable(),
  transferContext: z.object({ accountId: z.number(), tradingType: TradingTypeSchema }).nullable(),
  fee: z.boolean(),
  direction: z.enum(['positive', 'negative']),
});

/** Amounts come without a sign. One of the two markers, each spelled its own way, says that a row already has its signs. */
const CfdHistoryTransactionSchema = z
  .union([
    TransactionSchema.extend({
      sum: amount,
      sumGross: absent,
      sumNet: absent,
      incomeTaxes: absent,
      incomeTaxesCorrection: absent,
      _tansformed: z.boolean().optional(),
    }),
    TransactionSchema.extend({
      sum: absent,
      sumGross: amount,
      sumNet: amount,
      incomeTaxes: amount.optional(),
      incomeTaxesCorrection: amount.optional(),
      _transformed: z.boolean().optional(),
    }),
  ])
  .transform((row) => {
    // Not by multiplying: that makes a negative zero.
    const sign = (value: number) => (row.direction === 'negative' ? 0 - value : value);
    const notes = repeatsTransactionId(row) ? null : row.notes;
    // Compared with undefined, so a sum of 0 or NaN still takes this branch. `_tansformed` must be
    // in the schema too, since zod strips unknown keys and a second parse would then turn -25 into
    // 25.
    if (row.sum !== undefined) return { ...row, notes, sum: row._tansformed ? row.sum : sign(row.sum), _tansformed: true };
    if (row._transformed) return { ...row, notes };
    // With the direction "negative", 10 gross and 8 net become -10 and -8; the income taxes keep
    // the sign they came with.
    return { ...row, notes, sumGross: sign(row.sumGross), sumNet: sign(row.sumNet), _transformed: true };
  });
export type CfdHistoryTransaction = z.infer<typeof CfdHistoryTransactionSchema>;

function repeatsTransactionId({ notes, transactionId }: { notes: string | null; transactionId: string | null }): boolean {
  // Both must be non-empty: any string includes "", so an empty id would hide all notes. Without
  // an id, "Transaction ID: 9" stays visible.
  return !!notes && !!transactionId && (notes.includes(transactionId) || notes.includes('Transaction ID'));
}

/**
 * The two sums are read as amounts, so unreadable text gives NaN and null fails, the reverse of
 * `sum` in other lists. They get no sign from this schema.
 */
export const CfdHistoryTransactionsResponseSchema = z.object({
  data: z.array(CfdHistoryTransactionSchema),
  nextPage,
  positiveSum: amount,
  negativeSum: amount,
});
