import { Icon } from '@/core/ui/Icon';
import { type PieGoalStatus, getPieGoalStatusColor } from './pieGoalStatus';

const icons: Readonly<Record<PieGoalStatus, string>> = {
  AHEAD: '16-arrow-right',
  BEHIND: '16-arrow-left',
  ON_TRACK: '16-check',
  GOAL_REACHED: '16-check-circle',
};

export const PieGoalStatusIcon = ({ status, size = 16 }: { status: PieGoalStatus; size?: number }) => (
  <Icon name={icons[status]} size={size} marginLeft={1} color={getPieGoalStatusColor(status)} />
);
