import type { TextKey } from '@/core/l10n/textKey';
import { translate } from '@/core/l10n/translate';
import type { PieActionType, PieId } from '@/core/schemas/pies';
import { showToast } from '@/core/ui/components/showToast';
import type { ColorName } from '@/core/ui/palettes';
import { getIsPressTooLate } from '@/core/util/unansweredPresses';
import { pieArch } from './pieArch';
import type { PieActionOrderStatus } from './pieSchemas';
import { getIsPieActionInProgress, getPieActionType } from './pieStore';

/** Names the kind of an action. */
export const getPieActionTitleLocalizationKey = (type: PieActionType | undefined): TextKey => `pie.action.${type ?? 'UNKNOWN'}`;

/** Says what the pie is busy with. */
export const getPieActionInProgressText = (type: PieActionType | undefined): string =>
  translate(type && type !== 'UNKNOWN' ? `pies.action-in-progress.${type}` : 'BusinessException.pendingActionAlreadyPresent') ?? '';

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

/** Answers a press that the pie is too busy for. What shows the action shakes, but may be out of view. */
export function pointAtPieAction(pieId: PieId): void {
  if (getIsPressTooLate()) return;
  pieArch.emit('shakePieAction', { pieId });
  showToast(getPieActionInProgressText(getPieActionType(pieId)));
}

/** Whether the pie is free for something new. Otherwise the customer hears what still runs. */
export function ensurePieActionIsComplete(pieId: PieId): boolean {
  const isFree = !getIsPieActionInProgress(pieId);
  if (!isFree) pointAtPieAction(pieId);
  return isFree;
}
