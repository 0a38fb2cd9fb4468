import type { PayloadInput } from '@/core/api/endpointTypes';
import { translate } from '@/core/l10n/translate';
import { withTwoFactorAuthenticationHandling } from '@/features/authentication/twoFactorProcedure';
import { createIntent } from '@/store/account/createIntent';
import type { Card } from '../cardSchemas';
import { useCreateCard, useGetCards } from '../cardsEndpoints';

type Order = PayloadInput<(typeof useCreateCard)['endpoint']['route']['payload']>['body'];

const newCards = createIntent({
  name: 'new-card',
  getSubject: ({ type }: Pick<Order, 'type'>) => type,
  describe: ({ type }) => translate(`cards.new-card.what.${type}`),
  async findTraces({ type }) {
    const cards = await useGetCards.execute({}, { staleAfterMs: 0 });
    return cards.ok ? (cards.data ?? []).filter((card) => card.type === type) : undefined;
  },
});

/** The one way to a new card. Gives nothing when there is none to show; the customer knows why. */
export async function orderCard(order: Order, isHere: () => boolean): Promise<Card | undefined> {
  const press = await newCards.press({ type: order.type }, isHere);
  const result = await press?.send(() => withTwoFactorAuthenticationHandling(() => useCreateCard.execute({ body: order })));
  if (result?.ok) return result.data;
  result?.error.handle();
}
