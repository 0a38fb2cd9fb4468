/*
 * Tells the customer how things stand with a card just ordered, and offers the next step. The
 * card's latest known state, its type and any payment found decide the wording: title and text
 * share one key part, except that a closing by us brings its own text. The buttons follow the same
 * state, so a living card offers its PIN or number and an ended one only the way out or a question
 * to support.
 */
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { cardsTab } from '@/core/layout/mainTabs';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { Card } from '../cardSchemas';
import { useGetCardsAllTransactions } from '../cardTransactionsEndpoints';
import { cardDetailsScreen } from '../details/cardDetailsScreen';
import { getRouteCardId, useGetCardOptional } from '../details/routeCards';
import { cardSetPinScreen } from '../pin/pinScreens';
import { useMaybeOpenMoveCashPromoScreenOnClose } from '../spending/pots/useMaybeOpenMoveCashPromoScreenOnClose';
import { hasClearedTransactionAmount, isTransactionIncreasingBalance } from '../spending/transactions/cardTransactionAmounts';
import { askWhyClosed, explainClosing } from './closedByUs';
import { NewCardPage } from './NewCardPreview';

/** The new card, ready or on its way, or that it has ended: after its one payment, or because we have closed it. */
export function NewCardSuccessScreenContent({ card, navigation }: ScreenProps<{ card: Card }>) {
  const t = useTranslate();
  const isPhysical = card.type === 'PHYSICAL';
  const isSingleUse = card.type === 'SINGLE_USE';
  // The card handed over is as it was when the screen opened. Once the query has data its status
  // counts instead, so a card that ends while the screen is open changes what is shown.
  const current = useGetCardOptional({ path: { cardId: card.id } }).data ?? card;
  const hasEnded = current.status === 'TERMINATED';
  const closing = explainClosing(t, current);
  // A hook can't be called conditionally, so null is passed for every card that isn't an ended
  // single-use one.
  const payments = useGetCardsAllTransactions(isSingleUse && hasEnded ? { query: {} } : null).data;
  // The query isn't narrowed to this card, so the id has to be compared here. The first match is
  // taken.
  const payment = payments?.find(
    (each) => each.cardId === card.id && hasClearedTransactionAmount(each) && !isTransactionIncreasingBalance(each),
  );
  const formatAmount = useCurrencyFormatter('precision-2', payment?.currencyCode);
  const begun = isPhysical ? 'ordered' : isSingleUse ? 'single-use-ready' : 'ready';
  // A payment found goes before the end of the card: a terminated SINGLE_USE card gives "paid"
  // with one and "ended" without, also while the payments are still loading. A living PHYSICAL
  // card gives "ordered".
  const kind = payment ? 'paid' : hasEnded ? 'ended' : begun;
  // It can pay at once, and whoever has their first one has no card cash yet.
  useMaybeOpenMoveCashPromoScreenOnClose({ enabled: !isPhysical && !hasEnded, sourceUI: 'new-card' });
  const finish = () => {
    navigation?.close();
    cardsTab.open();
  };
  const setPin = cardSetPinScreen.useOpen({ cardId: card.id }, { strategy: 'drill-or-modal' });
  const showNumber = cardDetailsScreen.useOpen({ cardId: getRouteCardId(card), sourceUI: 'new-card' }, { strategy: 'modal' });
  // "Later" fits only beside the offer to choose a PIN, which an ended card no longer gets.
  const done = { text: isPhysical && !hasEnded ? t('cards.pin.later') : t('UIControls.done'), onPress: finish, testID: 'new-card-done' };
  return (
    <NewCardPage
      card={{ color: card.color, type: card.type, lastFour: card.lastFour }}
      title={t(`cards.new-card.${kind}.title`)}
      subtitle={
        closing ?? t(`cards.new-card.${kind}.text`, payment && { amount: formatAmount(payment.amount), merchant: payment.merchant.name })
      }
      bottomActionsProps={
        hasEnded
          ? closing
            ? { primaryButton: { text: t('cards.trouble.ask'), onPress: () => askWhyClosed(card) }, secondaryButton: done }
            : { primaryButton: done }
          : {
              primaryButton: isPhysical
                ? { text: t('cards.pin.choose'), onPress: setPin, testID: 'choose-pin' }
                : { text: t('cards.new-card.show-number'), onPress: showNumber, testID: 'show-card-number' },
              secondaryButton: done,
            }
      }
      testID="new-card-success"
    />
  );
}
