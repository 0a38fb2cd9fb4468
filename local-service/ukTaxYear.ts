import { Time } from '@/core/util/time';

/** 6 April; but never so young that customers would have paid in nothing yet. */
export function getUkTaxYearStart(now: number): number {
  const year = new Date(now).getUTCFullYear();
  const starts = [year, year - 1].map((each) => Date.UTC(each, 3, 6));
  return Math.min(
    starts.find((start) => start <= now)!,
    now - 100 * Time.DAY,
  );
}
