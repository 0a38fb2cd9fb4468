import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getCurrentFocusedScreen } from '@/core/layout/focusedFlowScreen';
import type { PieId } from '@/core/schemas/pies';
import { usePieInstitutionalPieId } from '../pieStore';

/**
 * Tells at which step the setting-up of a plan was left. A finished one has no step any more, and one that `goesOn` elsewhere is told
 * of there.
 */
export function useSetUpPieAutoInvestClosedLogging(pieId: PieId, sourceUI: string, goesOn?: () => boolean): void {
  const institutionalPieId = usePieInstitutionalPieId(pieId);
  useEffect(
    () => () => {
      const closedAtStep = getCurrentFocusedScreen('pieSetUpAutoInvest');
      if (closedAtStep && !goesOn?.())
        AmplitudeLogger.logEvent('pie-set-up-autoinvest-closed', { pieId, institutionalPieId, sourceUI, closedAtStep });
    },
    // oxlint-disable-next-line react/exhaustive-deps -- asked at the end
    [pieId, institutionalPieId, sourceUI],
  );
}
