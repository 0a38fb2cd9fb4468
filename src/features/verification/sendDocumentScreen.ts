import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** On a phone, which needn't be logged in: takes the one document that a computer waits for. */
export const sendDocumentScreen = registerScreen<{ secret: string }>({
  id: 'sendDocument',
  header: { getTitle: (translate) => translate('identity-verification.send-document.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./hand-over/SendDocumentScreenContent').then((module) => module.SendDocumentScreenContent)),
});
