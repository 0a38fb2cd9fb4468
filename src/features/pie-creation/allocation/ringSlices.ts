import { weakMapMemoize } from '@reduxjs/toolkit';
import type { PieCompositionSlice } from '@/features/pies/PieCompositionOverview';

type Slices = readonly Pick<PieCompositionSlice, 'ticker' | 'expectedShare'>[];

/** By their targets alone. A removed slice keeps its place, so that the others keep their colours, but no part of the ring. */
export const toRingSlices = weakMapMemoize((slices: Slices): PieCompositionSlice[] =>
  slices.map(({ ticker, expectedShare }) => ({ ticker, expectedShare, currentShare: 0 })),
);
