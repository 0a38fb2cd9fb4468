import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { translate } from '@/core/l10n/translate';
import type { PieId } from '@/core/schemas/pies';
import { showAlert } from '@/core/ui/components/alerts';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import { useEventCallback } from '@/core/util/hooks';
import { cancelPieAction } from '../pieActionEndpoints';
import { getPieActionTitleLocalizationKey } from '../pieActions';
import { getIsPieActionInProgress, getPieActionId, getPieActionType, getPieInstitutionalPieId } from '../pieStore';

/** Ends the pie's action, once the customer has confirmed it. What is bought or sold already stays so. */
export function useCancelPieAction(pieId: PieId): { execute: () => void; isLoading: boolean } {
  const { execute: cancel, isLoading } = cancelPieAction();
  const execute = useEventCallback(() => {
    const actionId = getPieActionId(pieId);
    if (actionId === undefined || isLoading) return;
    const action = getPieActionType(pieId);
    openActionSheet({
      options: {
        title: translate('AutoInvest.cancelPendingAction', { name: translate(getPieActionTitleLocalizationKey(action)) ?? '' }),
        options: [translate('UIControls.Yes'), translate('UIControls.No')],
        destructiveButtonIndex: 0,
        cancelButtonIndex: 1,
      },
      callback(index) {
        const event = index === 0 ? 'confirm' : 'reject';
        AmplitudeLogger.logEvent(`pie-cancel-ongoing-action-${event}`, {
          pieId,
          action,
          institutionalPieId: getPieInstitutionalPieId(pieId),
        });
        if (index !== 0) return;
        // It may have ended while the customer was asked.
        if (!getIsPieActionInProgress(pieId) || getPieActionId(pieId) !== actionId) showAlert(translate('pie.order.already-finished'));
        else void cancel({ path: { pieId, actionId } }).then((result) => result.ok || result.error.handle());
      },
    });
  });
  return { execute, isLoading };
}
