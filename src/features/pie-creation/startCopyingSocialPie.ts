import type { PieId } from '@/core/schemas/pies';
import { notBuilt } from '@/core/util/notBuilt';
import type { CreatePieFlowOptions } from './useOpenCreatePie';

/** Opens its overview, or its slices where the mode asks for them. Answers whether one of them was shown. */
export const startCopyingSocialPie = async (_options: CreatePieFlowOptions): Promise<boolean> =>
  notBuilt("copying one of the community's pies", false);

/** So that the copy is counted, and offered the original's later changes. */
export const noteSocialPieCopy = (_socialPieId: string, _pieId: PieId): void => notBuilt("counting a copy of one of the community's pies");
