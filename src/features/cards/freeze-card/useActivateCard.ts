import { useTranslate } from '@/core/l10n/useTranslate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { useEventCallback } from '@/core/util/hooks';
import { followPress } from '@/core/util/unansweredPresses';
import type { Card } from '../cardSchemas';
import { useGetCardPinIsSet, useGetCards } from '../cardsEndpoints';
import { cardSetPinScreen } from '../pin/pinScreens';
import { maybeOpenMoveCashPromoScreen } from '../spending/pots/moveCashPromo';
import { useChangeCardStatus } from './useFreezeCard';

const texts = { action: 'cards.activate', done: 'cards.activated-toast' };

/** For a card that has arrived: whoever holds it sets it free, and chooses its PIN where there is none yet. */
export function useActivateCard(card: Card) {
  const t = useTranslate();
  const { change, isLoading } = useChangeCardStatus(card, texts);
  const activate = useEventCallback(() =>
    followPress(async (isAbandoned) => {
      const hasArrived = await ask(presentationFlyout, {
        title: t('cards.activation.title'),
        subtitle: t('cards.activation.text', { digits: card.lastFour }),
        primaryButton: { text: t('cards.activation.yes'), onPress: (close) => close(true), testID: 'card-has-arrived' },
        secondaryButton: { text: t('cards.activation.no'), onPress: (close) => close(false) },
      });
      if (!hasArrived) return;
      await change('ACTIVE');
      if (useGetCards.getData({})?.find(({ id }) => id === card.id)?.status !== 'ACTIVE') return;
      const pin = await useGetCardPinIsSet.execute({ path: { cardId: card.id } });
      if (isAbandoned()) return;
      if (pin.ok && !pin.data?.isSet) await cardSetPinScreen.open({ cardId: card.id }, { strategy: 'modal' });
      else await maybeOpenMoveCashPromoScreen({ sourceUI: 'card-activation' });
    }),
  );
  return { activate, isLoading };
}
