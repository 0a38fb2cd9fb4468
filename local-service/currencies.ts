import { round } from '@/core/util/rounding';

/** What one pound buys. They don't move. */
const rates: Record<string, number> = {
  GBP: 1,
  GBX: 100,
  AUD: 1.97,
  EUR: 1.17,
  USD: 1.29,
  CHF: 1.12,
  JPY: 197.2,
  SEK: 13.4,
  PLN: 4.98,
  CZK: 29.2,
  BGN: 2.29,
};

export function getRate(from: string, to: string): number {
  const [source, target] = [rates[from], rates[to]];
  if (!source || !target) throw new Error(`No rate from ${from} to ${to}`);
  return round(target / source, 6);
}

export const convert = (amount: number, from: string, to: string): number => (from === to ? amount : amount * getRate(from, to));
