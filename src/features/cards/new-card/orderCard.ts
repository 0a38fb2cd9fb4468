import type { PayloadInput } from '@/core/api/endpointTypes';
import { translate } from '@/core/l10n/translate';
import { withTwoFactorAuthenticationHandling } from '@/features/authentication/twoFactorProcedure';
import { createIntent } from '@/store/intents/createIntent';
import type { Card } from '../cardSchemas';
import { useCreateCard, useGetCards } from '../cardsEndpoints';
import { getAddressLines } from './addressLines';
import { explainClosing } from './closedByUs';

type Order = PayloadInput<(typeof useCreateCard)['endpoint']['route']['payload']>['body'];

const newCards = createIntent({
  name: 'new-card',
  getSubject: ({ type }: Order) => type,
  // Who corrects the address while the first order is out has to hear where that one goes.
  describe: ({ type, cardOrderDetails: { cardholderNames, deliveryAddress } = {} }) =>
    translate(`cards.new-card.what.${type}`, {
      name: cardholderNames ?? '',
      address: deliveryAddress ? getAddressLines(deliveryAddress).join(', ') : '',
    }),
  async findTraces({ type }) {
    const cards = await useGetCards.execute({}, { staleAfterMs: 0 });
    if (!cards.ok) return undefined;
    const ofType = (cards.data ?? []).filter((card) => card.type === type);
    return ofType.map((card) => ({ id: String(card.id), says: 'done', found: card, reason: explainClosing(translate, card) }));
  },
});

export const { useClearing: useNewCardClearing } = newCards;

/** The one way to a new card. Gives nothing when there is none to show; the customer knows why. */
export async function orderCard(order: Order, isHere: () => boolean): Promise<Card | undefined> {
  const result = await newCards.attempt(order, isHere, ({ send }) =>
    withTwoFactorAuthenticationHandling(() => send(() => useCreateCard.execute({ body: order }))),
  );
  if (result?.ok) return result.data;
  result?.error.handle();
}
