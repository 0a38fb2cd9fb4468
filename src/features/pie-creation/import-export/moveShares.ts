import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import type { Pie, PieId } from '@/core/schemas/pies';
import { showAlert, showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { showToast } from '@/core/ui/components/showToast';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getMaxInstrumentsPerPie } from '@/features/instruments/pieCreationLimits';
import { lookUntilDone } from '@/features/pies/lookUntilDone';
import {
  type PieSelectedShares,
  getExportInvestmentsPayload,
  getImportInvestmentsPayload,
  getInitialImportExportSlices,
} from '@/features/pies/movePieHoldings';
import { useExportFromPie, useGetPieEndpoint, useImportToPie } from '@/features/pies/pieEndpoints';
import { isSliceNotRemovedFromPie } from '@/features/pies/pieFacts';
import { getPie, getPieHoldingsWithoutRemoved } from '@/features/pies/pieStore';
import { createTellerElsewhere, tellThatOutcomeIsUnknown } from '@/features/pies/sendPieAction';
import { noteMovedMoney } from '@/store/account/movedMoney';
import type { EditedSlice } from '../createPieStore';
import { getPiesImportExportValue, usePiesImportExportStore } from '../importExportStore';
import { pieImportExportAdjustAllocationScreen, pieImportExportSelectInstrumentsScreen } from '../pieImportExportScreens';

/** What the customer has chosen to move. */
export function getSelectedShares(): PieSelectedShares[] {
  const { selectedTickers, quantityByTicker, investmentDataByTicker } = usePiesImportExportStore.getState();
  return selectedTickers.flatMap((ticker) => {
    const { totalShares = 0, movableShares = 0 } = investmentDataByTicker[ticker] ?? {};
    const quantity = Math.min(movableShares, quantityByTicker[ticker] ?? movableShares);
    return quantity > 0 ? [{ ticker, quantity, allShares: quantity === totalShares }] : [];
  });
}

const getOwned = (pie: Pie | undefined, ticker: string): number =>
  pie?.instruments.find((slice) => slice.ticker === ticker)?.ownedQuantity ?? 0;

/** Says so before the customer goes on with more instruments than one pie holds. */
export function ensureFitsIntoPie(): boolean {
  const { pieId, mode, selectedTickers } = usePiesImportExportStore.getState();
  const held = getPieHoldingsWithoutRemoved(pieId)?.map(({ ticker }) => ticker) ?? [];
  const most = getMaxInstrumentsPerPie();
  if (mode === 'export' || new Set([...held, ...selectedTickers]).size <= most) return true;
  showAlert({ title: translate('AutoInvest.create.selectedInstruments.limitReached', { count: String(most) }) });
  return false;
}

/** Who has left it may be busy with another pie by now. */
function close(pieId: PieId): void {
  if (getPiesImportExportValue('pieId') === pieId) pieImportExportSelectInstrumentsScreen.closeAllModals();
}

/** Also from a screen that was left since. */
const underWay = new Set<PieId>();

/** Sends it once, and closes the flow when the shares have moved. */
export async function submitMove(selected: readonly PieSelectedShares[], slices: readonly EditedSlice[]): Promise<void> {
  const pieId = getPiesImportExportValue('pieId');
  if (underWay.has(pieId)) return showAlert(translate('BusinessException.pendingActionAlreadyPresent'));
  underWay.add(pieId);
  try {
    await move(pieId, selected, slices);
  } finally {
    underWay.delete(pieId);
  }
}

async function move(pieId: PieId, selected: readonly PieSelectedShares[], slices: readonly EditedSlice[]): Promise<void> {
  const isImport = getPiesImportExportValue('mode') === 'import';
  const before = getPie(pieId);
  const session = getSessionStamp();
  const tellElsewhere = createTellerElsewhere(pieId);
  const result = await (isImport
    ? useImportToPie.execute({ path: { pieId }, body: getImportInvestmentsPayload(slices, selected) })
    : useExportFromPie.execute({ path: { pieId }, body: getExportInvestmentsPayload(slices, selected) }));
  if (!isCurrentSession(session)) {
    if (!result.ok) tellElsewhere(isOutcomeUnknown(result.error) ? 'shares-unknown' : 'shares-refused');
    return;
  }
  if (!result.ok) {
    if (!isOutcomeUnknown(result.error)) return result.error.handle();
    const [{ ticker }] = selected as [PieSelectedShares];
    const hasMoved = await lookUntilDone(async () => {
      const now = await useGetPieEndpoint.execute({ path: { pieId } });
      return now.ok && getOwned(now.data, ticker) !== getOwned(before, ticker);
    });
    if (!isCurrentSession(session)) {
      if (!hasMoved) tellElsewhere('shares-unknown');
      return;
    }
    if (!hasMoved) {
      // What was chosen here may have moved by the next press.
      close(pieId);
      return tellThatOutcomeIsUnknown(pieId);
    }
  }
  noteMovedMoney();
  close(pieId);
  showToast(translate(isImport ? 'create-pie.import.done' : 'create-pie.export.done') ?? '');
}

/** From the quantities on: asks for the targets only where there are other slices to set them for. */
export async function continueWithShares(): Promise<void> {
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
    return submitMove(selected, slices.length === 1 ? slices.map((slice) => ({ ...slice, expectedShare: 1 })) : slices);
  }
  await pieImportExportAdjustAllocationScreen.open({
    initialSlices: slices,
    sourceUI,
    onSubmit: (final) => submitMove(selected, final),
  });
}
