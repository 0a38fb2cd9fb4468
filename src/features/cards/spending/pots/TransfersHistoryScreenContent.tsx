/*
 * Lists the transfers between the pots page by page, under a heading for each month of
 * timeCreated. The list component gets the endpoint and the pieces to draw: a row, a skeleton
 * while loading, and a view for when there are none, which offers a first move.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useGroupedByDateSectionHeaderText } from '@/core/ui/components/dateSections';
import { PaginatedEndpointSectionList } from '@/core/ui/components/PaginatedEndpointSectionList';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { TransferToPotMsImage } from '@/core/ui/images/moneyImages';
import { SpendingPotsTransferHistoryItem } from '@/features/wallets/SpendingPotsTransferHistoryItem';
import { type SpendingPotsTransfer, useGetSpendingPotsTransfers } from '@/features/wallets/spendingPotsTransfers';
import { TransactionsSkeleton } from '@/features/wallets/TransactionSkeletons';
import { spendingPotsMoveCashScreen } from '../../spendingPotsMoveCashScreen';

/**
 * The query is empty, so this list is not narrowed to one currency.
 */
export function TransfersHistoryScreenContent() {
  return (
    <PaginatedEndpointSectionList
      endpoint={useGetSpendingPotsTransfers({ query: {} })}
      getSectionHeaderText={useGroupedByDateSectionHeaderText({ period: 'month', compareBy: 'timeCreated' })}
      ItemComponent={Item}
      LoadingStateComponent={TransactionsSkeleton}
      EmptyStateComponent={NoTransfers}
      onEndReachedThreshold={2}
      testID="pots-transfers-list"
    />
  );
}

/**
 * Turns the list's item prop into the row's transfer prop. Defined once, outside the list, so that
 * a render does not make a new component type and mount the rows again.
 */
const Item = ({ item }: { item: SpendingPotsTransfer }) => <SpendingPotsTransferHistoryItem transfer={item} />;

const Picture = () => <TransferToPotMsImage forceDimensions={{ width: 160, height: 160 }} />;

/**
 * No pot, currency or amount is passed, so the move screen starts with its own defaults: from
 * 'invest', and in the account currency unless only another one has cash.
 */
function NoTransfers() {
  const t = useTranslate();
  return (
    <CoreView flexGrow={1} justifyContent="center" alignItems="center" gap={20}>
      <PresentationView ImageComponent={Picture} subtitle={t('spending-pots.no-transfers')} />
      <CoreButton.PrimarySmall
        text={t('label.move-cash')}
        onPress={spendingPotsMoveCashScreen.useOpen({ sourceUI: 'pots-history' }, { strategy: 'modal' })}
      />
    </CoreView>
  );
}
