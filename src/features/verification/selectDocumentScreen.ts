import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { CustomerDocumentConfig } from '@/core/schemas/activationState';
import type { DocumentFile, DocumentOwner } from './documentFiles';

/** Asks for the photo or file of a document, and closes with it. */
export const selectDocumentScreen = registerScreen<{
  config: CustomerDocumentConfig;
  owner: DocumentOwner;
  side?: 'FRONT' | 'BACK';
  /** Chosen earlier. */
  file?: DocumentFile;
  onDone: (file: DocumentFile) => void;
  /** The one chosen earlier is gone. */
  onRetry?: () => void;
}>({
  id: 'selectDocument',
  header: { getTitle: (translate, { config }) => translate(`identity-verification.${config.name}`) },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./documents/SelectDocumentScreenContent').then((module) => module.SelectDocumentScreenContent)),
});
