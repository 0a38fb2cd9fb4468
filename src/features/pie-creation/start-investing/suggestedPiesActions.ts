/*
 * Holds what the buttons and tiles of the suggested pies do. Two ways lead on within the flow: a
 * chosen group goes into the create-pie store before its overview opens, and the choice of pie
 * type opens once the disclaimer is accepted. Two ways leave it, for a deposit or for the
 * instrument search; both close the modals first and wait for interactions to finish before
 * opening anything else.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { delayUntilInteractionsFinished } from '@/core/layout/interactions';
import type { BottomActionsProps } from '@/core/ui/BottomActions';
import { startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { useEventCallback } from '@/core/util/hooks';
import { depositArch } from '@/features/deposits/depositArch';
import { startDepositFlow } from '@/features/deposits/startDepositFlow';
import type { InstitutionalPieGroup } from '@/features/pies/pieSchemas';
import { searchScreen } from '@/features/search/searchScreen';
import { notificationsSlice } from '@/store/customer/notificationsSlice';
import { choosePieTypeToCreateScreen } from '../choose-pie-type/choosePieTypeToCreateScreen';
import { copyInstitutionalPieOverviewScreen } from '../copy-ready-made/copyInstitutionalPieOverviewScreen';
import { useCreatePieStateManagerSelector } from '../createPieState';
import { getInstitutionalPieLoggingParams } from '../institutionalPieLogging';
import { CreatePieActions } from '../new-pie/createPieStore';
import { ensureCustomerHasAcceptedInstitutionalPiesDisclaimer } from '../ready-made/institutionalPiesDisclaimer';
import { startInvestingWithPiesScreen } from './startInvestingWithPiesScreen';

const sourceUI = 'start-investing-with-pies';

/** The making of a pie is under way already: these lead on within it. */
export const useSuggestedPiesOnInstitutionalPieGroupPress = () =>
  useEventCallback((group: InstitutionalPieGroup) => {
    const { id, defaultPieId } = group;
    // Has to come before the opening: the screen gets no parameters, so the chosen group and its
    // preselected default pie travel through the store.
    CreatePieActions.setInstitutionalPieGroup({ id, selectedPieId: defaultPieId });
    void copyInstitutionalPieOverviewScreen.open({}, { strategy: 'drill-or-modal' });
    AmplitudeLogger.logEvent('suggested-institutional-pie-selected', getInstitutionalPieLoggingParams(group, defaultPieId, sourceUI));
  });

/**
 * initialTab picks the tab that opens, while pieType goes to analytics alone; that is why
 * ready-made pies are 'institutional' in one and 'ready-made' in the other.
 */
const useChoosePieType = (initialTab: 'institutional' | 'custom', pieType: string) =>
  useEventCallback(async () => {
    // Whoever declines the disclaimer stays where they are, and no event is logged.
    if (!(await ensureCustomerHasAcceptedInstitutionalPiesDisclaimer())) return;
    void choosePieTypeToCreateScreen.open({ initialTab });
    AmplitudeLogger.logEvent('choose-create-pie-type', { pieType, sourceUI });
  });
export const useSuggestedPiesOnBrowseAllPiesPress = () => useChoosePieType('institutional', 'ready-made');
export const useSuggestedPiesOnCreateCustomPiePress = () => useChoosePieType('custom', 'custom');

/**
 * Adding and removing must use the same reason, or messages would stay suspended.
 */
const REASON = 'payments-screen-opened';
const { addSuspendReason, removeSuspendReason } = notificationsSlice.actions;
/**
 * Picks one of the two functions and calls it with the same mask: true starts the loader, false
 * stops it.
 */
const toggleLoader = (isLoading: boolean): void => (isLoading ? startGlobalLoader : stopGlobalLoader)('with-mask');

/** Leaves the pies and pays money in. Messages wait until the deposit has closed. */
async function depositInstead(): Promise<void> {
  startInvestingWithPiesScreen.closeAllModals();
  dispatch(addSuspendReason(REASON));
  const end = () => dispatch(removeSuspendReason(REASON));
  // Listens before the deposit starts, so that even a deposit closed at once is noticed.
  const stopWaiting = depositArch.once('depositClosed', end);
  let isOpen = false;
  try {
    await delayUntilInteractionsFinished();
    isOpen = await startDepositFlow({ sourceUI, onIsLoadingChange: toggleLoader });
  } finally {
    // Covers both a flow that answers false and one that throws. No deposit will close then, so
    // the listener is dropped and the suspension lifted here; after a successful start, that is
    // left to the listener.
    if (!isOpen) {
      stopWaiting();
      end();
    }
  }
}

/** Leaves the pies, too: while one is being made, instruments can't be bought by themselves. */
export async function pickInstrumentsInstead(): Promise<void> {
  startInvestingWithPiesScreen.closeAllModals();
  // Lets the closing of the modals finish before search opens.
  await delayUntilInteractionsFinished();
  await searchScreen.open({ mode: 'add-to-watchlist', sourceUI, folderNavigationHistory: [] });
}

/** "Not now", unless whoever came has money elsewhere to begin with. */
export function useSuggestedPiesBottomActionsProps({ finePrint }: { finePrint?: string } = {}): BottomActionsProps {
  const translate = useTranslate();
  // Without depositing there is no "not now" button, and the fine print is left out with it. Both
  // hooks have run by now, so returning early keeps their order the same.
  if (useCreatePieStateManagerSelector('disableDepositingThroughTheFlow')) return {};
  return { secondaryButton: { text: translate('UIControls.notNow'), onPress: depositInstead, testID: 'not-now' }, finePrint };
}
