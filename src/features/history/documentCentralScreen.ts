import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** "empty" fills the column beside a list that has nothing to show there. */
export const DocumentCentralScreenIds = ['empty', 'documentCentral', 'documentCentralList', 'documentCentralOnDemand'] as const;

export const documentCentralScreen = registerScreen({
  id: 'documentCentral',
  header: { getTitle: (translate) => translate('documents.title') },
  layouts: LayoutPresets.SingleColumn(DocumentCentralScreenIds),
  content: lazy(() => import('./documents/DocumentCentralScreenContent').then((module) => module.DocumentCentralScreenContent)),
});
