/*
 * Decides when to suggest moving cash to the card, and offers it only if the spending pot's free
 * funds were read as exactly zero. One function can be called with any source; the other runs when
 * a deposit flow has closed and also asks for feature flags, a preference, a listed source and an
 * active card. Both take a session stamp before their first wait and compare it afterwards, so an
 * answer that belongs to a former session opens nothing.
 */
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { prefsSlice, selectPref } from '@/core/flags/prefsSlice';
import type { DepositSourceUI } from '@/core/schemas/depositMethods';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { useGetAccountHasEverHadCard } from '@/features/wallets/hadCard';
import { getEquitySpendingPotFreeFunds } from '@/store/account/cash';
import { getCardsFeatureFlags } from '@/store/customer/cardsFeatureFlags';
import { hasActiveCard } from '../../card-picture/cardLook';
import { useGetCards } from '../../cardsEndpoints';
import { spendingPotsMoveCashPromoScreen } from './moveCashPromo';

export async function maybeOpenMoveCashPromoScreen({ sourceUI }: { sourceUI: string }): Promise<void> {
  const session = getSessionStamp();
  const hasHadCard = await useGetAccountHasEverHadCard.execute({});
  // The funds are read after the wait, so they are those of this moment. The comparison is strict:
  // anything but the number 0 means no offer.
  if (isCurrentSession(session) && hasHadCard.ok && hasHadCard.data && getEquitySpendingPotFreeFunds() === 0)
    await spendingPotsMoveCashPromoScreen.open({ sourceUI }, { strategy: 'modal' });
}

const sources: readonly DepositSourceUI[] = [
  'portfolio-chart',
  'more-menu',
  'manage-funds',
  'portfolio-cash-section',
  'wallet-details',
  'pot-view',
  'payment-method-details',
];

/** Only the last deposit counts. */
let deposits = 0;

/** After money was paid in: some of it could go to the card. */
export async function onDepositClosed({ config, isSuccess }: { config: { sourceUI: DepositSourceUI }; isSuccess: boolean }): Promise<void> {
  const session = getSessionStamp();
  // This has to come before the early return below, so that a deposit which isn't offered anything
  // still outdates an earlier one. If the first is waiting for its cards when the second closes,
  // the counter is 2, its own number is 1, and it stops.
  const deposit = ++deposits;
  const { isCardFeatureEnabled, promotionFlags } = getCardsFeatureFlags();
  const isOffered =
    sources.includes(config.sourceUI) &&
    isCardFeatureEnabled &&
    promotionFlags.isMoveCashPromoAfterDepositEnabled &&
    useGetAccountHasEverHadCard.getData({}) === true &&
    getReduxState(selectPref('firebase', 'show_move_cash_after_deposit'));
  if (!isOffered || getEquitySpendingPotFreeFunds() !== 0) return;
  const cards = await useGetCards.execute({});
  if (!isCurrentSession(session) || deposit !== deposits || !cards.ok || !hasActiveCard(cards.data)) return;
  if (isSuccess) {
    await spendingPotsMoveCashPromoScreen.open({ sourceUI: 'deposit' });
  } else if (getReduxState(selectPref('customer', 'spendingPotsMoveCashPromoDismissed'))) {
    // A deposit that did not succeed opens nothing. It only turns an earlier dismissal into a time
    // of last showing, counted from now.
    const { setAndPersist } = prefsSlice.actions;
    dispatch(setAndPersist({ type: 'customer', key: 'spendingPotsMoveCashPromoLastSeenTimestamp', value: ServerTime.now() }));
    dispatch(setAndPersist({ type: 'customer', key: 'spendingPotsMoveCashPromoDismissed', value: false }));
  }
}
