/*
 * Registers the three screens through which shares are moved into or out of a pie. The first one's
 * opening hook does the checks and calls `beginImportExport`; its layout names the other two by
 * id. The shares screen takes no params and reads the pie from the import-export store, so the
 * store has to be filled before it opens. The allocation screen instead gets its slices and its
 * submit handler from whoever opens it.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { PieId } from '@/core/schemas/pies';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { awaitBriefly } from '@/core/util/time';
import { continuePress } from '@/core/util/unansweredPresses';
import { ensurePieActionIsComplete } from '@/features/pies/pieActions';
import { fetchPieMinInvestmentFromSlices } from '@/features/pies/pieInvestmentLimits';
import { getPieName } from '@/features/pies/pieStore';
import { ensureIsCustomerReadyToTrade } from '@/store/onboarding/readyToTrade';
import { type ImportExportMode, getPiesImportExportValue } from './import-export/importExportStore';
import type { EditedSlice } from './new-pie/createPieStore';

type Params = { mode: ImportExportMode; pieId: PieId; sourceUI: string };

/** Moves shares into a pie, or out of it: first which, then how many, and the targets where the slices change. */
export const pieImportExportSelectInstrumentsScreen = registerScreen<Params>({
  id: 'pieImportExportSelectInstruments',
  header: {
    // The mode is part of the key, so every `ImportExportMode` needs a `create-pie.` text of its
    // own.
    getTitle: (translate, { mode }) => translate(`create-pie.${mode}`),
    getDescription: (_translate, { pieId }) => getPieName(pieId),
  },
  layouts: LayoutPresets.SingleColumn(['pieImportExportSelectShares', 'pieImportExportAdjustAllocationScreen']),
  // The order matters: a pie with an unfinished action is turned away before any open modal is
  // closed, and the modals are gone before `beginImportExport` starts on the new pie.
  async onWillOpen(params) {
    if (!ensurePieActionIsComplete(params.pieId)) return { continue: false };
    // One pie's at a time: what was chosen for another would be moved into this one, or out of it.
    pieImportExportSelectInstrumentsScreen.closeAllModals();
    // The module is awaited first, so the cover is only for the work of `beginImportExport`, whose
    // result also decides whether the screen opens.
    return coverWhileSlow((await continuePress(import('./import-export/beginImportExport'))).beginImportExport(params));
  },
  content: lazy(() =>
    import('./import-export/PiesImportExportSelectInstrumentsScreenContent').then(
      (module) => module.PiesImportExportSelectInstrumentsScreenContent,
    ),
  ),
});

/**
 * Its id is repeated as a string in the layout of the screen above, so the two have to change
 * together.
 */
export const pieImportExportSelectSharesScreen = registerScreen({
  id: 'pieImportExportSelectShares',
  header: {
    getTitle: (translate) => translate('create-pie.move.shares'),
    getDescription: () => getPieName(getPiesImportExportValue('pieId')),
  },
  layouts: LayoutPresets.SingleColumn(),
  // When `ensureFitsIntoPie` answers false, the screen stays closed.
  onWillOpen: async () => ({ continue: (await import('./import-export/moveShares')).ensureFitsIntoPie() }),
  content: lazy(() =>
    import('./import-export/PiesImportExportSelectSharesScreenContent').then((module) => module.PiesImportExportSelectSharesScreenContent),
  ),
});

export type ImportExportAdjustAllocationParams = {
  initialSlices?: readonly EditedSlice[];
  /**
   * `isHere` is a function and not a boolean, so that a handler can ask again after an await, when
   * the answer may have changed.
   */
  onSubmit: (slices: readonly EditedSlice[], isHere: () => boolean) => Promise<void>;
  sourceUI: string;
};

export const pieImportExportAdjustAllocationScreen = registerScreen<ImportExportAdjustAllocationParams>({
  id: 'pieImportExportAdjustAllocationScreen',
  header: { getTitle: (translate) => translate('UIControls.editInvestments') },
  layouts: LayoutPresets.SingleColumn(),
  async onWillOpen({ initialSlices }) {
    // Checked before the fetch, so nothing is requested for a customer who can't go on.
    if (!ensureIsCustomerReadyToTrade('pies')) return { continue: false };
    // The result isn't read here: once the wait is over the screen opens, whatever the minimum
    // turned out to be.
    if (initialSlices) await awaitBriefly(fetchPieMinInvestmentFromSlices(initialSlices));
    return { continue: true };
  },
  content: lazy(() =>
    import('./import-export/PiesImportExportAdjustAllocationScreenContent').then(
      (module) => module.PiesImportExportAdjustAllocationScreenContent,
    ),
  ),
});
