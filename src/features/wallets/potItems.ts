import { useEquitySpendingPotFreeFunds } from '@/store/account/cash';
import { useCardsFeatureFlags } from '@/store/customer/cardsFeatureFlags';
import { useGetAccountHasEverHadCard, useHasEverHadCard } from './hadCard';

export type PotItemType = 'invest' | 'spending' | 'get-card';

/** What the account's cash is shown as: to invest, and to spend with a card or how to get one. */
export function usePotItems(): { data: readonly PotItemType[]; error: unknown } {
  // Money to spend tells of a card before the service does.
  const hasMoneyToSpend = !!useEquitySpendingPotFreeFunds();
  const hasHadCard = useHasEverHadCard() ?? (hasMoneyToSpend || undefined);
  const { error } = useGetAccountHasEverHadCard({});
  const { isCardFeatureEnabled } = useCardsFeatureFlags();
  const failure = hasHadCard === undefined ? error : null;
  // While it isn't known whether there is a card already, none is offered.
  const isOffered = isCardFeatureEnabled && failure === null;
  return { data: ['invest', ...(hasHadCard ? ['spending' as const] : isOffered ? ['get-card' as const] : [])], error: failure };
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
