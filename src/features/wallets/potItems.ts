import { useCardsFeatureFlags } from '@/store/customer/cardsFeatureFlags';
import { useGetAccountHasEverHadCard, useHasEverHadCard } from './hadCard';

export type PotItemType = 'invest' | 'spending' | 'get-card';

/** What the account's cash is shown as: to invest, and to spend with a card or how to get one. */
export function usePotItems(): { data: readonly PotItemType[]; error: unknown } {
  const hasHadCard = useHasEverHadCard();
  const { error } = useGetAccountHasEverHadCard({});
  const { isCardFeatureEnabled } = useCardsFeatureFlags();
  return {
    data: ['invest', ...(hasHadCard ? ['spending' as const] : isCardFeatureEnabled ? ['get-card' as const] : [])],
    error: hasHadCard === undefined ? error : null,
  };
}

export const getPotItemProperty = <Value>({
  type,
  investPotProp,
  spendingPotProp,
  getCardProp,
}: {
  type: PotItemType;
  investPotProp: Value;
  spendingPotProp: Value;
  getCardProp: Value;
}): Value => ({ invest: investPotProp, spending: spendingPotProp, 'get-card': getCardProp })[type];
