import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import { showAlert } from '@/core/ui/components/alerts';
import { ensureHasNetworkConnection } from '@/core/ui/components/ensureHasNetworkConnection';
import { showToast } from '@/core/ui/components/showToast';
import { isUnread, wasPressedUnread } from '@/core/util/hastyPresses';
import { useOneAtATime } from '@/core/util/hooks';
import { watchForLeaving } from '@/store/account/leftAccount';
import { CardsAmplitudeLogger, formatLastFourDigits } from '../card-picture/cardLook';
import type { Card, CardStatus } from '../cardSchemas';
import { useGetCardCreationLimits, useGetCards, useSetCardStatus } from '../cardsEndpoints';

const texts = {
  FROZEN: { action: 'cards.freeze', done: 'cards.frozen-toast' },
  ACTIVE: { action: 'cards.unfreeze', done: 'cards.unfrozen-toast' },
  TERMINATED: { action: 'cards.end.yes', done: 'cards.terminated-toast' },
};

/** Sets it, and tells only what the service has made of it. Without an answer the cards are read again. */
export function useChangeCardStatus(card: Pick<Card, 'id' | 'lastFour'> | null | undefined, activeTexts = texts.ACTIVE) {
  const t = useTranslate();
  const { execute, isLoading } = useSetCardStatus();
  const change = useOneAtATime(async (status: CardStatus) => {
    const { action, done } = status === 'ACTIVE' ? activeTexts : texts[status];
    const doneText = t(done) ?? '';
    if (!card || !ensureHasNetworkConnection()) return;
    CardsAmplitudeLogger.logEvent('card-status-change', { status });
    const hasLeft = watchForLeaving(t(action) ?? '', formatLastFourDigits(card.lastFour, 'short'));
    const result = await execute({ path: { cardId: card.id }, body: { status } });
    if (await hasLeft(result)) return;
    if (result.ok) return showToast(doneText);
    if (!isOutcomeUnknown(result.error)) {
      // We may have frozen it ourselves: then the next press says so.
      useGetCards.invalidate({});
      return result.error.handle();
    }
    const cards = await useGetCards.execute({}, { staleAfterMs: 0 });
    if (await hasLeft(result)) return;
    // One that has ended may no longer be listed.
    const isDone = cards.ok && (cards.data?.find(({ id }) => id === card.id)?.status ?? 'TERMINATED') === status;
    if (isDone && status === 'TERMINATED') useGetCardCreationLimits.invalidate({});
    if (isDone) showToast(doneText);
    else showAlert({ title: t(cards.ok ? 'cards.status-unchanged' : 'cards.status-unknown'), message: t('cards.status-unchanged-text') });
  });
  return { change, isLoading };
}

/** When each was frozen by a press, or pressed again in haste. */
const frozenAt = new Map<Card['id'], number>();

/**
 * One press freezes it, the same press takes it back. Whoever presses twice in haste, wherever that is, has lost their card, and hears that
 * it is frozen.
 */
export function useFreezeCard(card: Card | null | undefined) {
  const t = useTranslate();
  const { change, isLoading } = useChangeCardStatus(card);
  const cardId = card?.id ?? 0;
  // Also by another button. Freed meanwhile, it would be shown as frozen once that late answer comes; frozen again it may be at any time.
  const isFreezing = useSetCardStatus.useIsLoading({ path: { cardId }, body: { status: 'FROZEN' } }) && card?.status === 'FROZEN';
  const freeze = () => change('FROZEN').finally(() => frozenAt.set(cardId, performance.now()));
  const unfreeze = async () => {
    if (!wasPressedUnread() && !isUnread(frozenAt.get(cardId) ?? -Infinity)) return change('ACTIVE');
    frozenAt.set(cardId, performance.now());
    showToast(t('cards.frozen-toast') ?? '');
  };
  return { freeze, unfreeze, isLoading: isLoading || isFreezing };
}
