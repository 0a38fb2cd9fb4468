import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { AiDisclaimer } from './createAiDisclaimerContent';

/** Says once what a generated text is worth: it may follow as soon as the service knows that the customer has understood. */
export const registerAiDisclaimerFlyout = (id: string, loadDisclaimer: () => Promise<AiDisclaimer>) =>
  registerFlyout<{ onDisclaimerAccepted: () => void }>({
    id,
    header: { getTitle: (translate) => translate('label.keep-in-mind') },
    content: lazy(async () => {
      const [{ createAiDisclaimerContent }, disclaimer] = await Promise.all([import('./createAiDisclaimerContent'), loadDisclaimer()]);
      return createAiDisclaimerContent(disclaimer);
    }),
  });
