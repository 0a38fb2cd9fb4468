import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** Asks for a signature, and answers with its picture: `await ask(signatureScreen, {})`. */
export const signatureScreen = registerFlyout<{ description?: string }, string>({
  id: 'signature',
  header: { getTitle: (translate) => translate('portfolio-transfer.document.wet-signature.title') },
  scrollable: false,
  content: lazy(() => import('./SignatureScreenContent').then((module) => module.SignatureScreenContent)),
});
