import type { PieId, PieResult } from '@/core/schemas/pies';
import { notBuilt } from '@/core/util/notBuilt';

/** The pie's money figures as they are now. */
export const usePieResult = (_pieId: PieId | undefined): PieResult | undefined => notBuilt("a pie's result, for its chart", undefined);
