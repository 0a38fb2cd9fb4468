/*
 * Shows the payments of the chosen cards and currency, grouped by day. The cards come first,
 * because the filter is turned into card ids before any payments are asked for. In the detached
 * layout the list also drives the column beside it: a new set of filters opens the newest payment
 * there, and an empty list opens the empty screen. A press on a row opens that row's details in
 * either layout.
 */
import { useEffect, useRef } from 'react';
import { useBoundScreenOpener, useIsDetached } from '@/core/layout/layoutContexts';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useGroupedByDateSectionHeaderText } from '@/core/ui/components/dateSections';
import { PaginatedEndpointSectionList } from '@/core/ui/components/PaginatedEndpointSectionList';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { TransactionsEmptyState } from '@/features/wallets/EmptyListState';
import { TransactionsSkeleton } from '@/features/wallets/TransactionSkeletons';
import type { CardTransaction } from '../../cardSchemas';
import { useGetCards } from '../../cardsEndpoints';
import { cardTransactionDetailsScreen } from '../../cardTransactionDetailsScreen';
import { useGetCardsAllTransactions } from '../../cardTransactionsEndpoints';
import { emptyScreen } from '../../dashboard/emptyScreen';
import type { RouteCardId } from '../../details/routeCards';
import { getCardIdsFromFilter, getInitialCardFilter, useFiltersState } from './cardTransactionFilters';
import { CardTransactionsFilters } from './CardTransactionsFilters';
import { TransactionHistoryItem } from './TransactionHistoryItem';

const sourceUI = 'cards-transaction-history';
/**
 * One constant array, so that an empty result has the same identity on each render and doesn't set
 * off the effect that depends on it.
 */
const noTransactions: CardTransaction[] = [];

export function CardTransactionsScreenContent({ cardId }: ScreenProps<{ cardId?: RouteCardId }>) {
  const isDetached = useIsDetached();
  const filters = useFiltersState(getInitialCardFilter(cardId));
  const { cardFilter, currencyFilter } = filters;
  const { data: cards, error, isLoading, refresh } = useGetCards({});
  const getSectionHeaderText = useGroupedByDateSectionHeaderText({ period: 'day', compareBy: 'timeCreated' });
  // May be undefined, which is not the same as empty: only an empty array counts as having no
  // card.
  const cardIds = getCardIdsFromFilter(cards ?? [], cardFilter);
  const hasNoCard = cardIds?.length === 0;
  // An empty list of cards wouldn't be sent, and all payments would come.
  const transactions = useGetCardsAllTransactions(
    cards && !hasNoCard ? { query: { cardIds, currencyCodes: currencyFilter ? [currencyFilter] : undefined } } : null,
    { keepPreviousPayloadData: true },
  );
  // After a change of filters the previous rows stay on display as placeholders until the new ones
  // arrive.
  const { data, isPlaceholderData } = transactions;
  // Placeholder rows belong to the previous filters, so null is passed instead and the column
  // waits. With no card there is no request to wait for, and the constant empty list is passed at
  // once. The filters become a string so that they can be compared by value.
  useDetailsOfNewest(
    isDetached,
    isDetached && (hasNoCard || !isPlaceholderData) ? (hasNoCard ? noTransactions : data) : null,
    JSON.stringify([cardFilter, currencyFilter]),
  );

  // An error takes over the screen only when there are no cards at all; after a failed refresh,
  // the cards already known remain in use.
  if (error && !cards) return <Retry onRetry={refresh} isLoading={isLoading} />;
  return (
    <CoreView flex={1}>
      {!isDetached && <CardTransactionsFilters {...filters} />}
      {!cards ? (
        <TransactionsSkeleton />
      ) : hasNoCard ? (
        <NoTransactions />
      ) : (
        <PaginatedEndpointSectionList
          endpoint={transactions}
          getSectionHeaderText={getSectionHeaderText}
          ItemComponent={Item}
          LoadingStateComponent={TransactionsSkeleton}
          EmptyStateComponent={NoTransactions}
          onEndReachedThreshold={2}
          testID="card-transactions-list"
        />
      )}
    </CoreView>
  );
}

/** The column beside a list shows its newest payment, whenever other filters have brought another list. */
function useDetailsOfNewest(isDetached: boolean, transactions: readonly CardTransaction[] | null, filters: string): void {
  const openDetails = useBoundScreenOpener(cardTransactionDetailsScreen.open);
  const openEmpty = useBoundScreenOpener(emptyScreen.open);
  // The filters for which the column was last set, or undefined if it hasn't been set since the
  // layout became detached.
  const shown = useRef<string>(undefined);
  // The first list opens its newest payment with 'fill'. A refresh under the same filters finds
  // them equal and leaves the column alone, so a payment the user has picked isn't replaced. Other
  // filters open their newest with 'reset'.
  useEffect(() => {
    // Forgets the filters when the column goes away, so that its return counts as a first time
    // again.
    if (!isDetached) shown.current = undefined;
    // Null means not ready, and leaves the remembered filters as they were.
    if (!transactions) return;
    const [first] = transactions;
    if (!first) void openEmpty({}, { strategy: 'topmost-or-abort', behaviour: 'reset' });
    else if (shown.current !== filters)
      void openDetails(
        { transactionId: first.id, openCardInModal: true, sourceUI },
        { behaviour: shown.current === undefined ? 'fill' : 'reset' },
      );
    shown.current = filters;
    // oxlint-disable-next-line react/exhaustive-deps -- other filters bring other transactions
  }, [isDetached, transactions]);
}

/**
 * A component of its own, so that each row can use hooks to ask whether its details are open. In
 * the detached layout a press resets the column to the new payment; otherwise the details are
 * pushed on top of the list.
 */
function Item({ item }: { item: CardTransaction }) {
  const isDetached = useIsDetached();
  const open = useBoundScreenOpener(cardTransactionDetailsScreen.open);
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding}>
      <TransactionHistoryItem
        transaction={item}
        timeOfDayOnly
        selected={cardTransactionDetailsScreen.useIsOpen({ transactionId: item.id })}
        onPress={(transactionId) =>
          open({ transactionId, openCardInModal: isDetached, sourceUI }, { behaviour: isDetached ? 'reset' : 'push' })
        }
      />
    </CoreView>
  );
}

/**
 * Serves both when the filter matches no card and when the list comes back empty.
 */
const NoTransactions = () => (
  <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingTop={10}>
    <TransactionsEmptyState testID="no-card-transactions" />
  </CoreView>
);
