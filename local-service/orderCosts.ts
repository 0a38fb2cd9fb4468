import { ceil, floor, round } from '@/core/util/rounding';
import { convert } from './currencies';
import { getListing } from './listings';

/** What is charged where an order isn't paid in the instrument's own currency. */
export const FX_FEE_RATE = 0.0015;
/** On British shares, for who buys them. */
const STAMP_DUTY_RATE = 0.005;

/** By name, as a share of what the shares are worth. */
function getRates(ticker: string, currency: string, isSale: boolean): Record<string, number> {
  const { currency: own = 'GBP', type } = getListing(ticker) ?? {};
  const isBritish = own === 'GBP' || own === 'GBX';
  return {
    // Pence are pounds.
    ...((isBritish ? 'GBP' : own) !== currency && { CURRENCY_CONVERSION_FEE: FX_FEE_RATE }),
    ...(isBritish && type === 'STOCK' && !isSale && { STAMP_DUTY: STAMP_DUTY_RATE }),
  };
}

export type Charge = {
  /** Of the shares alone, in the order's currency. */
  sharesValue: number;
  costs: Record<string, number>;
  /** What is paid, or for a sale credited. */
  total: number;
};

export type OrderTerms = { ticker: string; currency: string; price: number };
/** One of the two; negative to sell. */
export type OrderAmount = { quantity?: number; value?: number };

const charge = (rates: Record<string, number>, worth: number, isSale: boolean): Charge => {
  const sharesValue = round(worth, 2);
  const costs = Object.fromEntries(Object.entries(rates).map(([name, rate]) => [name, round(sharesValue * rate, 2)]));
  const sum = Object.values(costs).reduce((total, cost) => total + cost, 0);
  return { sharesValue, costs, total: round(sharesValue + (isSale ? -sum : sum), 2) };
};

/** What so many shares come to, however many orders or parts they were bought in. */
export function chargeForWorth({ ticker, currency }: OrderTerms, worth: number, isSale: boolean): Charge {
  return charge(getRates(ticker, currency, isSale), worth, isSale);
}

/**
 * The one formula for what an order costs: its review shows it, and its execution books it. A purchase by value costs that value with
 * all that is charged; a sale by value sells shares of that worth. All amounts are without sign.
 */
export function priceOrder(terms: OrderTerms, { quantity, value }: OrderAmount): Charge & { quantity: number } {
  const { ticker, currency, price } = terms;
  const { currency: own = 'GBP', quantityPrecision = 6 } = getListing(ticker) ?? {};
  const isSale = (quantity ?? value ?? 0) < 0;
  const unitWorth = convert(price, own, currency);
  if (value === undefined) {
    const shares = Math.abs(quantity ?? 0);
    return { ...chargeForWorth(terms, shares * unitWorth, isSale), quantity: shares };
  }
  const rates = getRates(ticker, currency, isSale);
  const amount = Math.abs(value);
  const rateSum = isSale ? 0 : Object.values(rates).reduce((sum, rate) => sum + rate, 0);
  const charged = charge(rates, amount / (1 + rateSum), isSale);
  // The penny that rounding leaves buys shares too.
  const sharesValue = isSale ? charged.sharesValue : round(charged.sharesValue + amount - charged.total, 2);
  const shares = floor(sharesValue / unitWorth, quantityPrecision);
  // Only whole ones: what is left over stays with the customer.
  if (sharesValue - shares * unitWorth >= 0.01) return { ...chargeForWorth(terms, shares * unitWorth, isSale), quantity: shares };
  return { ...charged, sharesValue, total: isSale ? charged.total : amount, quantity: shares };
}

/** The most shares that the money buys with all that is charged. */
export function getAffordableQuantity(terms: OrderTerms, funds: number): number {
  return funds > 0 ? priceOrder(terms, { value: floor(funds, 2) }).quantity : 0;
}

/** About what a pound buys: less isn't worth an order. */
export function getLeastQuantity({ ticker, price }: OrderTerms): number {
  const { currency: own = 'GBP', quantityPrecision = 6 } = getListing(ticker) ?? {};
  return quantityPrecision === 0 ? 1 : ceil(convert(1, 'GBP', own) / price, Math.min(2, quantityPrecision));
}
