/*
 * Quotes and carries out exchanges between an account's currencies. The quote and the exchange
 * share one price calculation, so the same request at the same rate gives the same amounts. An
 * exchange is checked against the chosen pot and then written to the ledger as two entries, one
 * per currency.
 */
import { ceil, floor, round } from '@/core/util/rounding';
import { useExchangeFunds, useGetExchangeFundsConvertedAmount, useGetExchangeFundsLimits } from '@/features/wallets/exchangeEndpoints';
import { getWallets } from '../accountSummaries';
import { convert, getRate } from '../currencies';
import { Refusal, type Service } from '../service';

const FEE = 0.0015;
/**
 * Also the list of currencies for which limits are reported.
 */
const leastToSell: Record<string, number> = { GBP: 1, EUR: 1, USD: 1, CHF: 1, SEK: 10, PLN: 5, CZK: 25, AUD: 1, BGN: 2 };

/** These are converted, and the answer is lost on its way. */
const AMOUNT_WITHOUT_ANSWER = 13.13;

type Conversion = { fromCurrency: string; toCurrency: string; fromAmount?: number; toAmount?: number };

/** The fee is part of what is sold; fractions of a cent stay with the house. */
function price({ fromCurrency, toCurrency, fromAmount, toAmount = 0 }: Conversion) {
  const rate = getRate(fromCurrency, toCurrency);
  // Selling 100 at a rate of 1.1 costs a fee of 0.15 and buys 109.83. Asking for 100 at 1.25 works
  // backwards: 80 / 0.9985 is rounded up to 80.13, so that the sum left after the fee still covers
  // the 100.
  const sold = fromAmount ?? ceil(toAmount / rate / (1 - FEE), 2);
  const fee = round(sold * FEE, 2);
  return { rate, sold, fee, bought: fromAmount === undefined ? toAmount : floor((sold - fee) * rate, 2) };
}

/** Cash of one currency for cash of another. */
export function answerExchange(service: Service): void {
  service.answer(useGetExchangeFundsLimits, () =>
    Object.entries(leastToSell).map(([currencyCode, minValueSell]) => ({ currencyCode, minValueSell })),
  );

  service.answer(useGetExchangeFundsConvertedAmount, ({ body }) => {
    const { rate, sold, bought, fee } = price(body);
    const feeInEur = round(convert(fee, body.fromCurrency, 'EUR'), 2);
    // Returns the side that the request left open.
    return { value: body.fromAmount === undefined ? sold : bought, fee, feeInEur, rate };
  });

  service.answer(useExchangeFunds, ({ account, path, body }) => {
    const { fromCurrency, toCurrency } = body;
    const { rate, sold, fee, bought } = price(body);
    const wallet = getWallets(service, account)[fromCurrency];
    const free = (path.potType === 'spending' ? wallet?.spendingPot : wallet?.investPot) ?? 0;
    if (fromCurrency === toCurrency || sold <= 0 || bought <= 0) throw new Refusal(400, { code: 'InvalidAmount' });
    if (sold > free) throw new Refusal(400, { code: 'InsufficientFunds' });
    // The minimum is waived when the pot holds no more than that minimum, so a small rest can be
    // cleared: 0.60 GBP out of 0.80 goes through, out of 5 it doesn't.
    if (sold < (leastToSell[fromCurrency] ?? 0) && free > (leastToSell[fromCurrency] ?? 0))
      throw new Refusal(400, { code: 'AmountTooSmall' });
    const entry = {
      accountId: account.id,
      at: service.now(),
      kind: 'exchange',
      pot: path.potType === 'spending' ? path.potType : undefined,
      conversion: { from: fromCurrency, sold, fee, rate, to: toCurrency, bought },
    } as const;
    // The fee is already within sold, so it gets no entry of its own. Rounding removes
    // floating-point residue, as in 1.1 * 100.
    service.ledger.write({ ...entry, currency: fromCurrency, cents: -round(sold * 100) });
    service.ledger.write({ ...entry, currency: toCurrency, cents: round(bought * 100) });
    // Has to come after both entries, because the exchange must have taken place although the
    // client sees a failure.
    if (body.fromAmount === AMOUNT_WITHOUT_ANSWER) throw new Refusal(504, undefined);
  });
}
