import { notBuilt } from '@/core/util/notBuilt';
import type { PieGoalStatus } from './pieGoalStatus';

export const PieGoalStatusIcon = (_props: { status: PieGoalStatus; size: number }) => notBuilt("the sign of a pie's goal", null);
