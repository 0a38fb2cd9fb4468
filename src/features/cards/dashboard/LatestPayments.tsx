import { useEffect, useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener, useIsDetached } from '@/core/layout/layoutContexts';
import { useGroupedByDateSectionHeaderText } from '@/core/ui/components/dateSections';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { TransactionsEmptyState } from '@/features/wallets/EmptyListState';
import { TransactionsSectionSkeleton } from '@/features/wallets/TransactionSkeletons';
import type { Card, CardTransaction } from '../cardSchemas';
import { cardTransactionDetailsScreen } from '../cardTransactionDetailsScreen';
import { useGetCardsAllTransactions } from '../cardTransactionsEndpoints';
import { cardDetailsScreen } from '../details/cardDetailsScreen';
import { getRouteCardId } from '../details/routeCards';
import { cardTransactionsScreen } from '../spending/transactions/cardTransactionsScreen';
import { TransactionHistoryItem } from '../spending/transactions/TransactionHistoryItem';
import { emptyScreen } from './emptyScreen';

const SHOWN = 7;
const sourceUI = 'cards-dashboard';

/** The newest of all cards, by day. */
export function LatestPayments({ mainCard }: { mainCard: Card | undefined }) {
  const t = useTranslate();
  const isDetached = useIsDetached();
  const { data, error, isLoadingFirstPage, refresh } = useGetCardsAllTransactions({ query: {} });
  const getHeader = useGroupedByDateSectionHeaderText({ period: 'day', compareBy: 'timeCreated' });
  const openAll = useBoundScreenOpener(cardTransactionsScreen.open);
  const openDetails = useBoundScreenOpener(cardTransactionDetailsScreen.open);
  const shown = data?.slice(0, SHOWN) ?? [];
  const newestId = shown[0]?.id;
  const openCard = useBoundScreenOpener(cardDetailsScreen.open);
  const mainCardId = mainCard && getRouteCardId(mainCard);
  const isLoaded = !!data;
  // The column beside the tab begins with something: before the first payment, with the card.
  const isColumnNew = useRef(true);
  // So it does when a card has ended whose details stood there.
  const isColumnEmpty = emptyScreen.useIsOpen();
  useEffect(() => {
    if (!isDetached) isColumnNew.current = true;
    if (!isDetached || !isLoaded || !(isColumnNew.current || isColumnEmpty)) return;
    const options = { behaviour: isColumnNew.current ? 'fill' : 'reset' } as const;
    if (newestId !== undefined) void openDetails({ transactionId: newestId, openCardInModal: true, sourceUI }, options);
    else if (mainCardId !== undefined) void openCard({ cardId: mainCardId, sourceUI }, options);
    else return;
    isColumnNew.current = false;
  }, [isDetached, isLoaded, isColumnEmpty, newestId, mainCardId, openDetails, openCard]);
  const behaviour = isDetached ? 'reset' : 'push';
  return (
    <CoreView marginTop={25}>
      <CoreRow justifyContent="space-between" gap={12}>
        <CoreText.Subheading role="heading" lineHeight="compact">
          {t('cards.transactions.title')}
        </CoreText.Subheading>
        {shown.length > 0 && (
          <CoreView hitSlop={10} onPress={() => openAll({}, { behaviour })} role="button" testID="all-payments">
            <CoreText.DescriptionStrong color="brand">{t('cards.see-all')}</CoreText.DescriptionStrong>
          </CoreView>
        )}
      </CoreRow>
      {error && !data ? (
        <Retry flex="unset" height={180} onRetry={refresh} isLoading={isLoadingFirstPage} />
      ) : !data ? (
        <TransactionsSectionSkeleton numberOfTransactions={4} withTitle />
      ) : shown.length === 0 ? (
        <CoreView marginTop={10}>
          <TransactionsEmptyState />
        </CoreView>
      ) : (
        shown.map((transaction, index) => {
          const header = getHeader(shown[index - 1], transaction);
          return (
            <CoreView key={transaction.id}>
              {header !== undefined && (
                <CoreText.DescriptionStrong lineHeight="compact" color="text2" marginTop={12} marginBottom={2}>
                  {header}
                </CoreText.DescriptionStrong>
              )}
              <Payment transaction={transaction} />
            </CoreView>
          );
        })
      )}
    </CoreView>
  );
}

function Payment({ transaction }: { transaction: CardTransaction }) {
  const isDetached = useIsDetached();
  const open = useBoundScreenOpener(cardTransactionDetailsScreen.open);
  return (
    <TransactionHistoryItem
      transaction={transaction}
      timeOfDayOnly
      selected={cardTransactionDetailsScreen.useIsOpen({ transactionId: transaction.id })}
      onPress={(transactionId) =>
        open({ transactionId, openCardInModal: isDetached, sourceUI }, { behaviour: isDetached ? 'reset' : 'push' })
      }
    />
  );
}
