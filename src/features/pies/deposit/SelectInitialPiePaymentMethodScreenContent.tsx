/*
 * Lets the customer pay the first deposit of a pie that exists already, and logs under `sourceUI`
 * when the set-up is closed. The screen counts as part of the auto-invest set-up while it is open,
 * so success has to undo that and the pending navigation before it closes.
 */
import { dispatch } from '@/core/centralStore/centralStore';
import { clearCurrentFocusedScreen, usePieSetUpAutoInvestSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { PieId } from '@/core/schemas/pies';
import { useSetUpPieAutoInvestClosedLogging } from '../auto-invest/useSetUpPieAutoInvestClosedLogging';
import { piesSlice } from '../piesSlice';
import { SelectPiePaymentMethodContent } from './SelectPiePaymentMethodContent';

export function SelectInitialPiePaymentMethodScreenContent({
  pieId,
  sourceUI,
  navigation,
}: ScreenProps<{ pieId: PieId; sourceUI: string }>) {
  usePieSetUpAutoInvestSetFocusedScreen();
  useSetUpPieAutoInvestClosedLogging(pieId, sourceUI);
  return (
    <SelectPiePaymentMethodContent
      pieId={pieId}
      onSuccess={() => {
        // Cleared before closing, so that the finished flow no longer has a focused screen.
        clearCurrentFocusedScreen('pieSetUpAutoInvest');
        // The pie is beneath already: nobody is on the way to it.
        dispatch(piesSlice.actions.setHasPendingPieNavigation(false));
        navigation?.close();
      }}
    />
  );
}
