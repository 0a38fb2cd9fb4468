import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';

type Props = { showArrow: boolean; maintainArrowSpacing?: boolean; marginLeft?: number };

/** With its room kept where there is none, all amounts end on one line. */
export function PieHistoryItemArrow({ showArrow, maintainArrowSpacing, marginLeft }: Props) {
  if (showArrow) return <Icon name="direction-direction-forward-thickness-default" size={14} color="altIcon" marginLeft={marginLeft} />;
  return maintainArrowSpacing ? <CoreView width={14} height={14} marginLeft={marginLeft} /> : null;
}
