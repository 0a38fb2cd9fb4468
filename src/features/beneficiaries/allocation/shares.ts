import { WholePie, divide, sumParts, toParts } from '@/features/pie-creation/targetShares';
import type { AccountBeneficiary } from '../beneficiarySchemas';

type Slices = readonly AccountBeneficiary[];

// A share is a fraction in whole ten-thousandths: thirds and the like never add up to one

const toShare = ({ allocation }: AccountBeneficiary) => ({ expectedShare: allocation });
const getParts = (slice: AccountBeneficiary): number => toParts(toShare(slice));

export const sumShares = (slices: Slices): number => sumParts(slices.map(toShare));

/** "somebody-left-out": it adds up, but one of them gets nothing. */
export type SharesState = 'complete' | 'left' | 'too-much' | 'somebody-left-out';

export function getSharesState(slices: Slices): SharesState {
  const sum = sumShares(slices);
  if (sum !== WholePie) return sum < WholePie ? 'left' : 'too-much';
  return slices.every((slice) => getParts(slice) > 0) ? 'complete' : 'somebody-left-out';
}

/** Of the newcomers' share each, in ten-thousandths: with less, the others give some of theirs. */
const LEAST_REST = 100;

/**
 * Makes the shares add up. Who has none yet gets what is left, and where nothing is, as much as the others on average. All others
 * keep how they relate.
 */
export function shareOut(slices: Slices): Slices {
  const left = WholePie - sumShares(slices);
  const parts = slices.map(getParts);
  const newcomers = parts.filter((part) => part === 0).length;
  const given = WholePie - left;
  const isRestEnough = left >= newcomers * LEAST_REST;
  const weightOfNewcomer = newcomers === 0 ? 0 : isRestEnough ? left / newcomers : given / (slices.length - newcomers);
  const weights = parts.map((part) => part || weightOfNewcomer);
  const next = divide(WholePie, weights);
  return slices.map((slice, index) => ({ ...slice, allocation: next[index]! / WholePie }));
}
