import { range } from '@/core/util/collections';
import type { AverageAnnualReturn, AverageAnnualReturns } from './averageAnnualReturns';

const explanation = 'institutional-pie.average-annual-return.v2.description';

export function getReturnExplanationKey({ inceptionDate, backtestedDate }: AverageAnnualReturns): string {
  if (!inceptionDate) return `${explanation}.no-inception-date`;
  return backtestedDate ? `${explanation}.backtested` : explanation;
}

export function getReturnCellsPerRow({ length }: readonly AverageAnnualReturn[]): 1 | 2 | 3 {
  if (length <= 1) return 1;
  return length === 2 || length === 4 ? 2 : 3;
}

/** Leaves out what a newer service may send. */
export function getReturnRows(fields: readonly AverageAnnualReturn[]): AverageAnnualReturn[][] {
  const known = fields.filter(({ keyType }) => keyType !== 'UNKNOWN');
  const size = getReturnCellsPerRow(fields);
  return range(0, Math.ceil(known.length / size)).map((row) => known.slice(row * size, (row + 1) * size));
}

export function replaceLastOccurrence({ text, toReplace, replaceWith }: { text: string; toReplace: string; replaceWith: string }): string {
  const start = text.lastIndexOf(toReplace);
  return start < 0 ? text : text.slice(0, start) + replaceWith + text.slice(start + toReplace.length);
}

export const joinIntervals = (intervals: readonly string[], and: string): string =>
  replaceLastOccurrence({ text: intervals.join(', '), toReplace: ', ', replaceWith: ` ${and} ` });
