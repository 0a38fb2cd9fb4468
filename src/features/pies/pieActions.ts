import type { PieActionType, PieId } from '@/core/schemas/pies';
import type { ColorName } from '@/core/ui/palettes';
import { pieArch } from './pieArch';
import type { PieActionOrderStatus } from './pieSchemas';
import { getIsPieActionInProgress } from './pieStore';

/** Names the kind of an action. */
export const getPieActionTitleLocalizationKey = (type: PieActionType | undefined): string => `pie.action.${type ?? 'UNKNOWN'}`;

/** The end of the key of what is said while such an action runs. */
export const getPieActionLocalizationType = (type: PieActionType | undefined): Exclude<PieActionType, 'UNKNOWN'> | undefined =>
  type === 'UNKNOWN' ? undefined : type;

const statusColors: Record<PieActionOrderStatus, ColorName> = {
  FILLED: 'positive',
  CANCELLED: 'negative',
  FAILED: 'negative',
  REJECTED: 'negative',
  WAITING: 'text2',
  PENDING: 'text1',
  PARTIALLY_FILLED: 'brand',
};
export const getPieActionOrderStatusColor = (status: PieActionOrderStatus): ColorName => statusColors[status];

/** Whether the pie is free for something new. Otherwise the action that still runs draws the customer's attention. */
export function ensurePieActionIsComplete(pieId: PieId): boolean {
  const isFree = !getIsPieActionInProgress(pieId);
  if (!isFree) pieArch.emit('shakePieAction', { pieId });
  return isFree;
}
