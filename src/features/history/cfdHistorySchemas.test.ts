/*
 * Checks how the schemas of the CFD history read raw values, through one table of cases and one
 * separate test. Each case parses a value and compares the result, or a symbol that stands for a
 * refusal. The base rows of fees and transactions lack their amounts, which a case adds through a
 * builder that also wraps the row in a page, as the schemas of these rows are not exported.
 */
import type { z } from 'zod';
import {
  CfdHistoryDividendsResponseSchema,
  CfdHistoryFooterNextPageSchema,
  CfdHistoryNumberValuesTransformSchema,
  CfdHistoryOvernightHoldingFeeResponseSchema,
  CfdHistoryPositionSchema,
  CfdHistoryTransactionsResponseSchema,
} from './cfdHistorySchemas';

/**
 * A symbol, as undefined and NaN are proper results of some schemas and could not mark a failure.
 */
const fails = Symbol('fails');
type Case = [what: string, schema: z.ZodType, received: unknown, read: unknown];

function read(schema: z.ZodType, received: unknown): unknown {
  const result = schema.safeParse(received);
  return result.success ? result.data : fails;
}

const orderNumber = { id: 'O1', name: 'order' };
/**
 * The empty event makes the id fall back to "O1" and "T1" joined, and the price is text, so that
 * the plain row tests both.
 */
const position = {
  orderNumber,
  code: 'ABC',
  direction: 'buy',
  price: '1.5',
  closePrice: 2,
  eventNumber: {},
  time: 'T1',
  openingTime: 'T0',
  resultAfterFxFeeAccountCurrency: 1,
  netResultAccountCurrency: 1,
};
const fee = { id: '1', orderNumber, code: 'ABC', direction: 'sell', quantity: 1, time: 'T1' };
const transaction = { id: '1', time: 'T1', type: 'DEPOSIT', notes: null, transactionId: null, transferContext: null, fee: false };

const feePage = (row: object) => ({ data: [{ ...fee, ...row }], sum: 0 });
/**
 * `row` is spread last, so a case can also replace a field of the base, as those about notes do.
 * The negative sum is text to have that read as well.
 */
const transactionPage = (row: object) => ({ data: [{ ...transaction, ...row }], positiveSum: 0, negativeSum: '0' });
/**
 * Compares the named fields alone, as the transform also adds a marker to the row.
 */
const inTransactionPage = (row: object) => expect.objectContaining({ data: [expect.objectContaining(row)] });

/**
 * The case with 0 matters because `toEqual` tells 0 from -0: a sign made by multiplying by -1
 * would fail it. The last four cases show that the words "Transaction ID" hide the notes beside an
 * id, but not without one.
 */
const cases: Case[] = [
  ['a page number', CfdHistoryFooterNextPageSchema, 3, 3],
  ['a link to a page', CfdHistoryFooterNextPageSchema, '/orders?size=20&page=4', 4],
  ['a link without a page', CfdHistoryFooterNextPageSchema, '/orders?pageSize=20', undefined],
  ['no page', CfdHistoryFooterNextPageSchema, null, undefined],
  ['page 0', CfdHistoryFooterNextPageSchema, 0, undefined],
  ['an amount in text', CfdHistoryNumberValuesTransformSchema, '1.5e3', 1500],
  ['an amount with its currency', CfdHistoryNumberValuesTransformSchema, ' 7 EUR', 7],
  ['an amount with its unit', CfdHistoryNumberValuesTransformSchema, '-7.5%', -7.5],
  ['an amount in another form', CfdHistoryNumberValuesTransformSchema, '1,234.50', NaN],
  ['an empty amount', CfdHistoryNumberValuesTransformSchema, '', NaN],
  ['null for an amount', CfdHistoryNumberValuesTransformSchema, null, fails],
  ['a sum in text', CfdHistoryDividendsResponseSchema, { data: [], sum: '12.50' }, { data: [], sum: 12.5 }],
  ['null for a sum', CfdHistoryDividendsResponseSchema, { data: [], sum: null }, { data: [], sum: 0 }],
  ['an absent sum', CfdHistoryDividendsResponseSchema, { data: [] }, fails],
  ['a sum that is no number', CfdHistoryDividendsResponseSchema, { data: [], sum: '12 EUR' }, fails],
  ['a position by its event', CfdHistoryPositionSchema, { ...position, eventNumber: { name: 'E' } }, expect.objectContaining({ id: 'E' })],
  ['a position without event', CfdHistoryPositionSchema, position, expect.objectContaining({ id: 'O1T1', price: 1.5 })],
  ['a fee in one amount', CfdHistoryOvernightHoldingFeeResponseSchema, feePage({ interest: '1' }), feePage({ interest: 1 })],
  ['a fee in both forms', CfdHistoryOvernightHoldingFeeResponseSchema, feePage({ interest: 1, interestGross: 1, interestNet: 1 }), fails],
  [
    'money that left',
    CfdHistoryTransactionsResponseSchema,
    transactionPage({ direction: 'negative', sum: '25' }),
    inTransactionPage({ sum: -25 }),
  ],
  [
    'nothing that left',
    CfdHistoryTransactionsResponseSchema,
    transactionPage({ direction: 'negative', sum: 0 }),
    inTransactionPage({ sum: 0 }),
  ],
  [
    'money that left before and after tax',
    CfdHistoryTransactionsResponseSchema,
    transactionPage({ direction: 'negative', sumGross: 10, sumNet: 8 }),
    inTransactionPage({ sumGross: -10, sumNet: -8 }),
  ],
  [
    'a transaction in both forms',
    CfdHistoryTransactionsResponseSchema,
    transactionPage({ direction: 'positive', sum: 1, sumGross: 1, sumNet: 1 }),
    fails,
  ],
  ...(
    [
      ['Ref X7', 'X7', null],
      ['Transaction ID: 9', 'X7', null],
      ['Transaction ID: 9', null, 'Transaction ID: 9'],
      ['Thanks', 'X7', 'Thanks'],
    ] as const
  ).map(([notes, transactionId, shown]): Case => [
    `the notes "${notes}" beside the id ${transactionId}`,
    CfdHistoryTransactionsResponseSchema,
    transactionPage({ direction: 'positive', sum: 1, notes, transactionId }),
    inTransactionPage({ notes: shown }),
  ]),
];

// `%s` takes the first element of a case for the title. `toEqual` passes over undefined keys, such
// as an absent `nextPage`.
test.each(cases)('reads %s', (_, schema, received, expected) => {
  expect(read(schema, received)).toEqual(expected);
});

test('signs the amounts of a transaction once', () => {
  const once = CfdHistoryTransactionsResponseSchema.parse({
    data: [
      { ...transaction, direction: 'negative', sum: 25 },
      { ...transaction, direction: 'negative', sumGross: 10, sumNet: 8 },
    ],
    positiveSum: 0,
    negativeSum: 33,
  });
  // A second parse must change nothing: without the markers -25 would become 0 - -25 = 25. Both
  // forms are in the data, as each has its own marker.
  expect(CfdHistoryTransactionsResponseSchema.parse(once)).toEqual(once);
});
