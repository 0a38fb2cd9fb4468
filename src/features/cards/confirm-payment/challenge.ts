import { createSilentError } from '@/core/api/endpointErrors';
import type { EndpointError } from '@/core/api/endpointTypes';
import { delayUntilInteractionsFinished } from '@/core/layout/interactions';
import { readMoment } from '@/core/util/calendarDate';
import { type Result, err, ok } from '@/core/util/result';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { createAccountStore, createReader } from '@/core/util/stores';
import { Time, delay } from '@/core/util/time';
import { getIsEligibleForWalletsStateless, waitForWalletsToHaveData } from '@/features/wallets/walletsSlice';
import { type Transaction3dsChallenge, type Transaction3dsChallengeDecision, Transaction3dsChallengeDecisionSchema } from '../cardSchemas';
import { useGetCards, useGetCardsLimits } from '../cardsEndpoints';
import { ChallengeContent, transaction3dsChallengeScreen } from './transaction3dsChallengeScreen';

/** For a transition to end: the customer is waited for in a shop. */
const LONGEST_WAIT = 400;
/** Between the service's clock and what this device takes for it. */
const CLOCK_DIFFERENCE = 2 * Time.SECOND;

type State = {
  /** The payment that waits for the customer's word, known from its arrival on. */
  activeChallengeId?: string;
  endsAt: number;
  /** They have given it: what became of it stays on display, though nothing waits any more. */
  isAnswered: boolean;
  /** It waits no more, which matters only should their word not have been taken. */
  isWithdrawn: boolean;
};
const none: State = { activeChallengeId: undefined, endsAt: Infinity, isAnswered: false, isWithdrawn: false };
const useChallengeStore = createAccountStore<State>(() => none);

/** By payment: one's late answer may come while another is on display. */
type Decisions = { byId: Record<string, Transaction3dsChallengeDecision | undefined> };
const useDecisionStore = createAccountStore<Decisions>(() => ({ byId: {} }));

/** The service has taken the customer's word, given here or on another device. */
export const on3dsChallengeFinalized = ({ acsTransactionId, decision }: { acsTransactionId: string; decision: string }): void =>
  useDecisionStore.setState(({ byId }) => ({
    byId: { ...byId, [acsTransactionId]: Transaction3dsChallengeDecisionSchema.safeParse(decision).data },
  }));

/** What the service says became of a payment: it knows also when no answer came. */
export const [getChallengeDecision, useChallengeDecision] = createReader(useDecisionStore)(
  ({ byId }, acsTransactionId: string) => byId[acsTransactionId],
);

/** Most answers have come by then. */
const USUAL = 3 * Time.SECOND;
const PATIENCE = 10 * Time.SECOND;

/** Stands in for an answer that is late, since the customer is waited for in a shop: the socket may have told it, and silence says nothing. */
export async function replaceLateAnswer(acsTransactionId: string): Promise<Result<undefined, EndpointError>> {
  await delay(USUAL);
  for (let waited = USUAL; waited < PATIENCE && !getChallengeDecision(acsTransactionId); waited += Time.SECOND) await delay(Time.SECOND);
  return getChallengeDecision(acsTransactionId) ? ok(undefined) : err(createSilentError('cancelled'));
}

export const markChallengeAsAnswered = (acsTransactionId: string, isAnswered: boolean): void => {
  if (!isActive(acsTransactionId)) return;
  useChallengeStore.setState({ isAnswered });
  if (!isAnswered && useChallengeStore.getState().isWithdrawn) void on3dsChallengeReceived(null);
};

const isActive = (id: string) => useChallengeStore.getState().activeChallengeId === id;
const forget = (id: string) => {
  if (isActive(id)) useChallengeStore.setState(none);
};

/** Null: none waits any more. */
export async function on3dsChallengeReceived(challenge: Transaction3dsChallenge | null): Promise<void> {
  const { activeChallengeId, endsAt, isAnswered } = useChallengeStore.getState();
  if (!challenge) {
    // Who let its time run out hears so from the screen, whichever clock is ahead.
    if (isAnswered || ServerTime.now() > endsAt - CLOCK_DIFFERENCE) return useChallengeStore.setState({ isWithdrawn: true });
    useChallengeStore.setState(none);
    return transaction3dsChallengeScreen.closeAllModals();
  }
  const { acsTransactionId: id, timeExpired, requiredBalances } = challenge;
  if (id === activeChallengeId) return;
  useChallengeStore.setState({ ...none, activeChallengeId: id, endsAt: Number(readMoment(timeExpired)) });
  transaction3dsChallengeScreen.closeAllModals();

  const stamp = getSessionStamp();
  const isWanted = () => isActive(id) && isCurrentSession(stamp) && ServerTime.now() < Number(readMoment(timeExpired));
  // Its code too: between the last look and the screen nothing may take time.
  // oxlint-disable-next-line house/answers-keep-press -- a payment waits for it, whatever the customer does
  await Promise.all([
    ChallengeContent.preload().catch(() => {}),
    Promise.race([delayUntilInteractionsFinished(), delay(LONGEST_WAIT)]),
    // Where money must be moved, or a limit changed, first, the button that says so doesn't take the place of another under the finger.
    Promise.race([Promise.all([useGetCards.execute({}), useGetCardsLimits.execute({})]), delay(Time.SECOND)]),
    requiredBalances && getIsEligibleForWalletsStateless() && waitForWalletsToHaveData(),
  ]);
  if (!isWanted()) return forget(id);
  const result = await transaction3dsChallengeScreen.open(
    { challenge },
    {
      strategy: 'modal',
      // At once, whatever else is on display. The lock lies above all modals.
      modalLayerPriority: { schedule: false, importance: 'high' },
      onModalDidClose: () => forget(id),
    },
  );
  // The next message tries again.
  if (!result.ok) forget(id);
  else if (!isWanted()) transaction3dsChallengeScreen.closeAllModals();
}
