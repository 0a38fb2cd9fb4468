import type { PieId } from '@/core/schemas/pies';
import { notBuilt } from '@/core/util/notBuilt';

export type PieGoalStatus = 'GOAL_REACHED' | 'BEHIND' | 'ON_TRACK' | 'AHEAD';

/** As of today; nothing for a pie without a goal. */
export const usePieGoalStatus = (_pieId: PieId): PieGoalStatus | undefined => notBuilt('how near a pie is to its goal', undefined);
