import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getExceptionName, isOutcomeUnknown } from '@/core/api/endpointErrors';
import { formatServiceValue } from '@/core/l10n/formatServiceValues';
import { translate } from '@/core/l10n/translate';
import { showAlert, showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { showToast } from '@/core/ui/components/showToast';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { getMaxInstrumentsPerPie } from '@/features/instruments/pieCreationLimits';
import { fetchPieToEdit } from '@/features/pies/fetchPies';
import {
  type PieSelectedShares,
  getExportInvestmentsPayload,
  getImportInvestmentsPayload,
  getInitialImportExportSlices,
} from '@/features/pies/movePieHoldings';
import { useExportFromPie, useImportToPie } from '@/features/pies/pieEndpoints';
import { getHasPie, getPieHoldingsWithoutRemoved } from '@/features/pies/pieStore';
import { sendPieAction } from '@/features/pies/sendPieAction';
import { confirmTargets, getTargets, toTargets } from '../allocation/confirmTargets';
import type { EditedSlice } from '../new-pie/createPieStore';
import { pieImportExportAdjustAllocationScreen, pieImportExportSelectInstrumentsScreen } from '../pieImportExportScreens';
import { findHoldings } from './beginImportExport';
import { PiesImportExportActions, usePiesImportExportStore } from './importExportStore';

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

/** Says how many there are. */
export function alertTooManyShares(ticker: string): void {
  const { movableShares = 0 } = usePiesImportExportStore.getState().investmentDataByTicker[ticker] ?? {};
  showAlert({
    title: getInstrument(ticker)?.fullName ?? ticker,
    message: translate('AmountViewController.alertMax', { currencyAmount: formatServiceValue(movableShares) }),
  });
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
    if (getExceptionName(result.error.info) === 'SellingEquityNotOwned') {
      // Another device may have sold some since this began.
      const investmentDataByTicker = findHoldings(pieId, mode);
      PiesImportExportActions.begin({ investmentDataByTicker });
      const fewer = selected.find((one) => !one.allShares && one.quantity > (investmentDataByTicker[one.ticker]?.movableShares ?? 0));
      if (fewer) return alertTooManyShares(fewer.ticker);
    }
    result.error.handle();
    if (!isOutcomeUnknown(result.error)) return;
  }
  // Without an answer too: what was chosen here may have moved by the next press.
  pieImportExportSelectInstrumentsScreen.closeAllModals();
  if (result?.ok) showToast(translate(`create-pie.${mode}.done`) ?? '');
}

/** What the pie consists of then. The targets are asked for only where there are other slices to set them for. */
function planMove(selected: readonly PieSelectedShares[]) {
  const { pieId, mode, issuesByTicker } = usePiesImportExportStore.getState();
  const slices = getInitialImportExportSlices({ pieId, mode, importExportSelectedShares: selected, issuesByTicker }).map(
    (slice): EditedSlice => ({ ...slice, issues: [...(slice.issues ?? [])] }),
  );
  return { slices, needsTargets: slices.length > 1 && slices.length !== getPieHoldingsWithoutRemoved(pieId)?.length };
}

/** Whether the quantities are the last question before the shares move. */
export const useIsLastQuestion = (): boolean => usePiesImportExportStore(() => !planMove(getSelectedShares()).needsTargets);

/** From the quantities on. */
export async function continueWithShares(isHere: () => boolean): Promise<void> {
  const selected = getSelectedShares();
  if (selected.length === 0) return pieImportExportSelectInstrumentsScreen.closeAllModals();
  const { pieId, mode, sourceUI } = usePiesImportExportStore.getState();
  if (!getHasPie(pieId)) return showSomethingWentWrongAlert();
  // Its targets are sent with the shares: another device may have changed them since this began.
  if (!(await holdWhile(fetchPieToEdit(pieId))) || !isHere()) return;
  const seen = getTargets(pieId);
  const { slices, needsTargets } = planMove(selected);
  AmplitudeLogger.logEvent('pies-step-import-export-select-shares', { sourceUI, mode });
  if (!needsTargets) {
    return submitMove(selected, slices.length === 1 ? slices.map((slice) => ({ ...slice, expectedShare: 1 })) : slices, isHere);
  }
  await pieImportExportAdjustAllocationScreen.open({
    initialSlices: slices,
    sourceUI,
    async onSubmit(final, isStillHere) {
      if (await confirmTargets(pieId, seen, toTargets(final))) await submitMove(selected, final, isStillHere);
    },
  });
}
