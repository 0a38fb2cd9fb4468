import { incomingEvents } from '@/core/socket/connection';
import { type SessionStamp, getSessionStamp, isCurrentSession } from '@/core/util/session';
import { useGetAccountHasEverHadCard } from '@/features/wallets/hadCard';
import { onAfterLogIn } from '@/store/session/sessionSteps';

/** What the cards' socket tells is read by code that comes with the first log-in. */
export function startFollowingCards(): void {
  // A payment that waits is told of once, with the connection.
  let early: { challenge: unknown; stamp: SessionStamp } | undefined;
  const stopListening = incomingEvents.on('card-3ds-challenge-v3', (challenge) => (early = { challenge, stamp: getSessionStamp() }));
  // Decides where the cards' tab leads.
  onAfterLogIn(() => void useGetAccountHasEverHadCard.execute({}));
  const follow = async () => {
    const { followCards } = await import('./followCards');
    stopListening();
    followCards(early && isCurrentSession(early.stamp) ? early.challenge : undefined);
  };
  let following: Promise<void> | undefined;
  onAfterLogIn(() => {
    following ??= follow().catch((error) => {
      // Its code didn't load: the next log-in tries again.
      following = undefined;
      throw error;
    });
    return following;
  });
}
