import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { getAccountId, getAccountType } from '@/store/customer/customer';
import { CardsLocalStorage, noteForAccount } from './cardsLocalStorage';

/** Never stale: the cards' socket keeps these answers true. */
const kept = { staleAfterMs: 'never', garbageCollectAfterMs: 'never' } as const;

/** On any of their accounts. */
export const useGetCustomerHasEverHadCard = createUseEndpoint({
  endpoint: {
    route: { name: 'getCustomerHasEverHadCard', method: 'GET', path: '/rest/cards/v1/customers/has-cards', response: z.boolean() },
  },
  options: kept,
});

export const useGetAccountHasEverHadCard = createUseEndpoint({
  endpoint: {
    route: { name: 'getAccountHasEverHadCard', method: 'GET', path: '/rest/cards/v1/accounts/has-cards', response: z.boolean() },
    options: { retryAttempts: 2 },
  },
  writeTo(hasEverHadCard) {
    if (hasEverHadCard) useGetCustomerHasEverHadCard.setData({}, true);
    noteForAccount('hasEverHadCardByAccountId', hasEverHadCard === true);
  },
  options: kept,
});

/** Also before the service has answered: a card that the device remembers was there. */
export const getHasEverHadCard = (): boolean | undefined =>
  useGetAccountHasEverHadCard.getData({}) ?? (CardsLocalStorage.get('hasEverHadCardByAccountId')[getAccountId() ?? 0] || undefined);

/** The same on a screen, which follows the answer. */
export const useHasEverHadCard = (): boolean | undefined => useGetAccountHasEverHadCard({}).data ?? getHasEverHadCard();

/** Asks the service where it isn't known. Only who surely never had a card is offered one: who has lost theirs mustn't meet an offer. */
export async function fetchMayHaveHadCard(): Promise<boolean> {
  const known = getHasEverHadCard();
  if (known !== undefined) return known;
  // It spends real money.
  if (getAccountType() === 'DEMO') return false;
  const result = await useGetAccountHasEverHadCard.execute({});
  return !result.ok || result.data;
}
