import type { PieId, PieResult } from '@/core/schemas/pies';
import { EmptyArray } from '@/core/util/empty';
import { notBuilt } from '@/core/util/notBuilt';

/** The pie's money figures as they are now. */
export const usePieResult = (_pieId: PieId | undefined): PieResult | undefined => notBuilt("a pie's result, for its chart", undefined);

/** Enough to know what is in it. */
export const usePieSlicesWithPercentsOnly = (_pieId: PieId | undefined): readonly { ticker: string }[] =>
  notBuilt('what a pie is made of', EmptyArray);
