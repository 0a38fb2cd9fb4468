/*
 * Passes the edited slices to the shared average return, which may be undefined.
 */
import { type AverageReturn, useAverageReturn } from '@/features/pies/annualReturnRates';
import type { EditedSlice } from '../new-pie/createPieStore';

export const usePieAverageAnnualReturnFromSlices = (slices: readonly EditedSlice[]): AverageReturn => useAverageReturn(slices);
