/*
 * Shows the cool-off notice of a recheck, with the reason and deadline taken from the step's route
 * params. OK closes the flow, while the update button dispatches accountSetupUpdateInformation,
 * which registerAccountSetup.ts ties to a workflow; the notice counts as updating as long as
 * retryAccountSetupTestLoader is loading.
 */
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { retryAccountSetupTestLoader, selectIsLoading } from '@/core/centralStore/loaders';
import type { CloseOnlyReason } from '@/core/schemas/closeOnly';
import { UpdateAccountCoolOffContent } from '@/features/customer-details/UpdateAccountCoolOffContent';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { flowsSlice } from '@/features/flows/flowsSlice';

export type RecheckCoolOffInput = { coolOffReason: CloseOnlyReason; coolOffDeadline: string | null };

const { close, accountSetupUpdateInformation } = flowsSlice.actions;

export const RecheckCoolOffScreenContent = ({ route }: FlowStepScreenProps<RecheckCoolOffInput>) => (
  <UpdateAccountCoolOffContent
    {...route.params}
    onOkPress={useReduxAction(() => close(undefined))}
    isUpdating={useReduxState(selectIsLoading(retryAccountSetupTestLoader))}
    onUpdateInformationPress={useReduxAction(accountSetupUpdateInformation)}
  />
);
