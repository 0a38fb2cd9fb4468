import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { PotTypeSchema } from '@/core/schemas/wallets';
import { noteMovedMoney } from '@/store/account/movedMoney';

/** One of the amounts: the other follows from the rate. */
const ConversionSchema = z.object({
  fromCurrency: z.string(),
  toCurrency: z.string(),
  fromAmount: z.number().optional(),
  toAmount: z.number().optional(),
});

/** Converts cash within a pot. */
export const useExchangeFunds = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'exchangeFunds',
      method: 'PUT',
      path: '/rest/v2/payments/currencies/exchange/:potType',
      payload: { path: { potType: PotTypeSchema }, body: ConversionSchema },
    },
  },
  onDidExecute: (_answer, { body: { fromCurrency, toCurrency } }) => noteMovedMoney({ currencies: [fromCurrency, toCurrency] }),
});

const QuoteSchema = z.object({
  /** What the given amount comes to in the other currency, the fee taken into account. */
  value: z.number(),
  /** In the currency that is sold, and part of what is sold. */
  fee: z.number(),
  feeInEur: z.number(),
  /** What one unit of the sold currency buys. */
  rate: z.number(),
});
export type ExchangeQuote = z.infer<typeof QuoteSchema>;

export const useGetExchangeFundsConvertedAmount = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getExchangeFundsConvertedAmount',
      method: 'POST',
      path: '/rest/v1/payments/currencies/fx-rates',
      payload: { body: ConversionSchema },
      response: QuoteSchema,
    },
  },
  // An old rate is none.
  options: { staleAfterMs: 0, garbageCollectAfterMs: 0 },
});

/** The least that may be sold of each currency. */
export const useGetExchangeFundsLimits = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getExchangeFundsLimits',
      method: 'GET',
      path: '/rest/v1/payments/currencies/exchange/limits',
      response: z.array(z.object({ currencyCode: z.string(), minValueSell: z.number() })),
    },
  },
});

/** "from" is what is sold, "to" what comes of it. */
export type ExchangeSide = 'from' | 'to';

/** What the amount on that side comes to; null while a currency is missing. */
export function buildGetExchangeFundsConvertedAmountPayload(
  fromCurrency: string | undefined,
  toCurrency: string | undefined,
  amount: number | undefined,
  side: ExchangeSide,
) {
  if (!fromCurrency || !toCurrency) return null;
  return { body: { fromCurrency, toCurrency, [side === 'from' ? 'fromAmount' : 'toAmount']: amount ?? 0 } };
}
