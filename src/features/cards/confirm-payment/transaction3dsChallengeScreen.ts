import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { CardsAmplitudeLogger } from '../card-picture/cardLook';
import type { Transaction3dsChallenge, Transaction3dsChallengeDecision } from '../cardSchemas';

export const ChallengeContent = lazy(() =>
  import('./Transaction3dsChallengeScreenContent').then((module) => module.Transaction3dsChallengeScreenContent),
);

/** Asks whether the customer is paying online just now. Only the service's own message opens it. */
export const transaction3dsChallengeScreen = registerScreen<{ challenge: Transaction3dsChallenge }>({
  id: 'transaction3dsChallenge',
  header: { headerVisibility: 'never', getLabel: (translate) => translate('cards.3ds.title') },
  layouts: LayoutPresets.SingleColumn(['transaction3dsChallengeResult']),
  content: ChallengeContent,
  onDidOpen: ({ challenge: { acsTransactionId } }) => CardsAmplitudeLogger.logEvent('3ds-challenge-opened', { acsTransactionId }),
});

/** "expired": they said nothing in time. "unknown", "unknown-refusal": no answer came to their yes, or to their no. */
export type ChallengeOutcome = Transaction3dsChallengeDecision | 'expired' | 'unknown' | 'unknown-refusal';

export const transaction3dsChallengeResultScreen = registerScreen<{ challenge: Transaction3dsChallenge; outcome: ChallengeOutcome }>({
  id: 'transaction3dsChallengeResult',
  header: { getLabel: (translate) => translate('cards.3ds.title') },
  content: lazy(() => import('./ChallengeResultScreenContent').then((module) => module.ChallengeResultScreenContent)),
});
