import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { PayloadInput } from '@/core/api/endpointTypes';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { ensureHasNetworkConnection } from '@/core/ui/components/ensureHasNetworkConnection';
import { type SessionStamp, getSessionStamp, isCurrentSession } from '@/core/util/session';
import { createAccountStore } from '@/core/util/stores';
import { Time, delay } from '@/core/util/time';
import { withTwoFactorAuthenticationHandling } from '@/features/authentication/twoFactorProcedure';
import type { Card, CardType } from './cardSchemas';
import { useCreateCard, useGetCards } from './cardsEndpoints';

type Order = PayloadInput<(typeof useCreateCard)['endpoint']['route']['payload']>['body'];

/** An order without an answer: of which kind it was, and the cards that there were before. */
type Doubt = { type: CardType; knownIds: readonly number[] };
const useDoubtStore = createAccountStore<{ doubt?: Doubt }>(() => ({}));

/** How often, and how long apart: a card may take a moment to show. */
const LOOKS = 3;
const LOOK_DELAY = 1.5 * Time.SECOND;

const readCards = async (): Promise<Card[] | null> => {
  const cards = await useGetCards.execute({}, { staleAfterMs: 0 });
  return cards.ok ? cards.data : null;
};

/** The card that came of it, "none", or "unknown" when nobody can be asked. */
async function settle({ type, knownIds }: Doubt): Promise<Card | 'none' | 'unknown'> {
  let outcome: 'none' | 'unknown' = 'unknown';
  for (let look = 0; look < LOOKS; look++) {
    if (look > 0) await delay(LOOK_DELAY);
    const cards = await readCards();
    const card = cards?.find((candidate) => candidate.type === type && !knownIds.includes(candidate.id));
    if (card) return card;
    outcome = cards ? 'none' : 'unknown';
  }
  return outcome;
}

let underWay: { type: CardType; stamp: SessionStamp; outcome: Promise<Card | undefined> } | undefined;

/**
 * The one way to a new card. It costs money, and the request has no id of its own: it goes out once, and after a missing answer the cards
 * tell what became of it before anybody may try again. Gives nothing when there is no card; the customer knows why.
 */
export async function orderCard(order: Order): Promise<Card | undefined> {
  // They left the first order while it was sent, and began anew.
  while (underWay && isCurrentSession(underWay.stamp)) {
    const { type, outcome } = underWay;
    const card = await outcome;
    if (type === order.type) return card;
  }
  if (!ensureHasNetworkConnection()) return undefined;
  const stamp = getSessionStamp();
  const own = { type: order.type, stamp, outcome: send(order, stamp) };
  underWay = own;
  try {
    return await own.outcome;
  } finally {
    if (underWay === own) underWay = undefined;
  }
}

async function send(order: Order, stamp: SessionStamp): Promise<Card | undefined> {
  const earlier = useDoubtStore.getState().doubt;
  if (earlier) {
    const outcome = await settle(earlier);
    if (!isCurrentSession(stamp)) return undefined;
    if (outcome === 'unknown') return tellThatNobodyKnows();
    useDoubtStore.setState({ doubt: undefined });
    if (outcome !== 'none' && earlier.type === order.type) return outcome;
  }
  const known = await useGetCards.execute({});
  if (!known.ok) return void known.error.handle();
  if (!isCurrentSession(stamp)) return undefined;
  const doubt = { type: order.type, knownIds: (known.data ?? []).map(({ id }) => id) };
  const result = await withTwoFactorAuthenticationHandling(() => useCreateCard.execute({ body: order }));
  if (!isCurrentSession(stamp)) return undefined;
  if (result.ok) return result.data;
  if (!isOutcomeUnknown(result.error)) return void result.error.handle();

  useDoubtStore.setState({ doubt });
  const outcome = await settle(doubt);
  if (!isCurrentSession(stamp)) return undefined;
  if (outcome === 'unknown') return tellThatNobodyKnows();
  useDoubtStore.setState({ doubt: undefined });
  if (outcome !== 'none') return outcome;
  showAlert({ title: translate('cards.new-card.not-ordered.title'), message: translate('cards.new-card.not-ordered.message') });
}

const tellThatNobodyKnows = () =>
  void showAlert({ title: translate('cards.new-card.unknown.title'), message: translate('cards.new-card.unknown.message') });
