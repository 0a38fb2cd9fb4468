/*
 * Splits a pie's slices into three lists, sorts a list by the choice kept for it, and tells
 * whether two sets of slices differ. Sorting first picks the comparer, then filters, then orders
 * what is left. The slices passed in are never reordered.
 */
import type { PieInstrumentIssue, PieSlice } from '@/core/schemas/pies';
import { PieSlicesSortingTypeValues, type PieSlicesSortingConfiguration, type PieSlicesSortingType } from '@/core/schemas/pieSlicesSorting';
import type { InstrumentsByTicker } from '@/features/instruments/instrument';
import { instrumentsLexicographicComparer } from '@/features/instruments/instrumentTexts';
import { isSliceRemovedFromPie } from './pieFacts';

/** As an editor has it: new slices weigh nothing yet. */
export type EditableSlice = Pick<PieSlice, 'ticker' | 'expectedShare'> & {
  currentShare?: number;
  issues?: readonly PieInstrumentIssue[];
};

export type PieSliceListType = 'with-issues' | 'tradable' | 'removed';

/**
 * Removal is asked about first, so a removed slice with issues is listed as removed only. Each
 * slice thus lands in exactly one list.
 */
const lists: Record<PieSliceListType, (slice: EditableSlice) => boolean> = {
  'with-issues': (slice) => !isSliceRemovedFromPie(slice) && !!slice.issues?.length,
  tradable: (slice) => !isSliceRemovedFromPie(slice) && !slice.issues?.length,
  removed: isSliceRemovedFromPie,
};

/** Each with its place in the whole. */
export const getPieSlicesForType = <Slice extends EditableSlice>(
  slices: readonly Slice[],
  listType: PieSliceListType,
): (Slice & { originalIndex: number })[] => slices.map((slice, originalIndex) => ({ ...slice, originalIndex })).filter(lists[listType]);

type ComparableSlice = { ticker: string; percent: number };

/** Whatever their order. Shares are the same when they are in ten-thousandths. */
export function getArePieSlicesDifferent(a: readonly ComparableSlice[], b: readonly ComparableSlice[]): boolean {
  // Rounding comes first: 0.33331 and 0.3333 both become "0.3333", while 0.33336 becomes "0.3334"
  // and counts as a change.
  const toKey = ({ ticker, percent }: ComparableSlice) => `${percent.toFixed(4)}-${ticker}`;
  // With equal lengths, looking one way is enough as long as no ticker comes twice in a list.
  const keys = new Set(b.map(toKey));
  return a.length !== b.length || a.some((slice) => !keys.has(toKey(slice)));
}

// Sorting: a choice for each list of each pie

type SortingOfPie = PieSlicesSortingConfiguration[string];

export const DefaultPieSlicesSortingConfiguration = {
  'with-issues': 'target-weight',
  tradable: 'target-weight',
  removed: 'actual-weight',
} as const;

type KnownSorting = (typeof PieSlicesSortingTypeValues)[number];

export function getPieSlicesSortingTypes(sorting: SortingOfPie, listType: PieSliceListType): KnownSorting {
  const chosen: PieSlicesSortingType | undefined = sorting?.[listType];
  // A list without a choice, or with one this code doesn't know, falls back to its own default.
  return !chosen || chosen === 'UNKNOWN' ? DefaultPieSlicesSortingConfiguration[listType] : chosen;
}

type Compare = (a: EditableSlice, b: EditableSlice, instruments: InstrumentsByTicker) => number;

const compareNames: Compare = (a, b, instruments) => {
  const [first, second] = [instruments[a.ticker], instruments[b.ticker]];
  // Without both instruments the two tie, and the stable sort leaves them in the pie's order.
  return first && second ? instrumentsLexicographicComparer(first, second) : 0;
};
/**
 * Heavier slices come first: for targets of 0.4 and 0.25, 0.25 - 0.4 is negative, so the first
 * stays ahead. A difference of 0 goes on to the names, as does a missing current share.
 */
const comparers: Record<KnownSorting, Compare> = {
  'target-weight': (a, b, instruments) => b.expectedShare - a.expectedShare || compareNames(a, b, instruments),
  'actual-weight': (a, b, instruments) =>
    (a.currentShare === undefined || b.currentShare === undefined ? 0 : b.currentShare - a.currentShare) || compareNames(a, b, instruments),
  alphabetical: compareNames,
};

/** One list of a pie's slices, as the customer sorts it. */
export function sortPieSlices<Slice extends EditableSlice>(
  slices: readonly Slice[],
  listType: PieSliceListType,
  sorting: SortingOfPie,
  instruments: InstrumentsByTicker,
): (Slice & { originalIndex: number })[] {
  const compare = comparers[getPieSlicesSortingTypes(sorting, listType)];
  // Sorts in place, which is fine on the new array that the filter returns. `originalIndex` still
  // points into the caller's slices.
  return getPieSlicesForType(slices, listType).sort((a, b) => compare(a, b, instruments));
}
