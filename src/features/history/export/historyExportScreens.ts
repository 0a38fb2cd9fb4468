import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** Makes a file of the history, and has those that were made before. */
export const equityHistoryExportScreen = registerScreen({
  id: 'equityHistoryExport',
  header: { getTitle: (translate) => translate('history.export') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./EquityHistoryExportScreenContent').then((module) => module.EquityHistoryExportScreenContent)),
});

export type HistoryExportFinishedParams = { url: string; format: string };

export const historyExportFinishedScreen = registerScreen<HistoryExportFinishedParams>({
  id: 'historyExportFinished',
  header: { getTitle: (translate) => translate('history.export') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./HistoryExportFinishedScreenContent').then((module) => module.HistoryExportFinishedScreenContent)),
});
