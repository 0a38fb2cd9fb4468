import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import { showAlert, showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { showToast } from '@/core/ui/components/showToast';
import { getMaxInstrumentsPerPie } from '@/features/instruments/pieCreationLimits';
import {
  type PieSelectedShares,
  getExportInvestmentsPayload,
  getImportInvestmentsPayload,
  getInitialImportExportSlices,
} from '@/features/pies/movePieHoldings';
import { useExportFromPie, useImportToPie } from '@/features/pies/pieEndpoints';
import { isSliceNotRemovedFromPie } from '@/features/pies/pieFacts';
import { getPie, getPieHoldingsWithoutRemoved } from '@/features/pies/pieStore';
import { sendPieAction } from '@/features/pies/sendPieAction';
import type { EditedSlice } from '../new-pie/createPieStore';
import { pieImportExportAdjustAllocationScreen, pieImportExportSelectInstrumentsScreen } from '../pieImportExportScreens';
import { usePiesImportExportStore } from './importExportStore';

/** What the customer has chosen to move. */
export function getSelectedShares(): PieSelectedShares[] {
  const { selectedTickers, quantityByTicker, investmentDataByTicker } = usePiesImportExportStore.getState();
  return selectedTickers.flatMap((ticker) => {
    const { totalShares = 0, movableShares = 0 } = investmentDataByTicker[ticker] ?? {};
    const quantity = Math.min(movableShares, quantityByTicker[ticker] ?? movableShares);
    return quantity > 0 ? [{ ticker, quantity, allShares: quantity === totalShares }] : [];
  });
}

/** Says so before the customer goes on with more instruments than one pie holds. */
export function ensureFitsIntoPie(): boolean {
  const { pieId, mode, selectedTickers } = usePiesImportExportStore.getState();
  const held = getPieHoldingsWithoutRemoved(pieId)?.map(({ ticker }) => ticker) ?? [];
  const most = getMaxInstrumentsPerPie();
  if (mode === 'export' || new Set([...held, ...selectedTickers]).size <= most) return true;
  showAlert({ title: translate('AutoInvest.create.selectedInstruments.limitReached', { count: String(most) }) });
  return false;
}

/** Sends it, and closes the flow when the shares have moved. */
export async function submitMove(
  selected: readonly PieSelectedShares[],
  slices: readonly EditedSlice[],
  isHere: () => boolean,
): Promise<void> {
  const { pieId, mode } = usePiesImportExportStore.getState();
  const path = { pieId };
  const result = await (mode === 'import'
    ? sendPieAction({ pieId, type: 'IMPORT' }, isHere, () =>
        useImportToPie.execute({ path, body: getImportInvestmentsPayload(slices, selected) }),
      )
    : sendPieAction({ pieId, type: 'EXPORT' }, isHere, () =>
        useExportFromPie.execute({ path, body: getExportInvestmentsPayload(slices, selected) }),
      ));
  if (!isHere()) return;
  if (result && !result.ok) {
    result.error.handle();
    if (!isOutcomeUnknown(result.error)) return;
  }
  // Without an answer too: what was chosen here may have moved by the next press.
  pieImportExportSelectInstrumentsScreen.closeAllModals();
  if (result?.ok) showToast(translate(`create-pie.${mode}.done`) ?? '');
}

/** From the quantities on: asks for the targets only where there are other slices to set them for. */
export async function continueWithShares(isHere: () => boolean): Promise<void> {
  const selected = getSelectedShares();
  if (selected.length === 0) return pieImportExportSelectInstrumentsScreen.closeAllModals();
  const { pieId, mode, issuesByTicker, sourceUI } = usePiesImportExportStore.getState();
  const pie = getPie(pieId);
  if (!pie) return showSomethingWentWrongAlert();
  const slices = getInitialImportExportSlices({ pieId, mode, importExportSelectedShares: selected, issuesByTicker }).map(
    (slice): EditedSlice => ({ ...slice, issues: [...(slice.issues ?? [])] }),
  );
  AmplitudeLogger.logEvent('pies-step-import-export-select-shares', { sourceUI, mode });
  const isUnchanged = slices.length === pie.instruments.filter(isSliceNotRemovedFromPie).length;
  if (isUnchanged || slices.length < 2) {
    return submitMove(selected, slices.length === 1 ? slices.map((slice) => ({ ...slice, expectedShare: 1 })) : slices, isHere);
  }
  await pieImportExportAdjustAllocationScreen.open({
    initialSlices: slices,
    sourceUI,
    onSubmit: (final, isStillHere) => submitMove(selected, final, isStillHere),
  });
}
