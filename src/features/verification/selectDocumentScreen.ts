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
  onDone: (file: DocumentFile) => void;
}>({
  id: 'selectDocument',
  header: { getTitle: (translate, { config }) => translate(`identity-verification.${config.name}`) },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./documents/SelectDocumentScreen').then((module) => module.SelectDocumentScreen)),
});
