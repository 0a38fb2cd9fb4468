/*
 * Shows the investments made under one round-ups settings id as a list in monthly sections. The
 * paged data comes from useGetRoundUpsTransactionsWithPies and goes to the list as its endpoint,
 * with getId put in for the id function. The type takes another way, through TypeContext, because
 * the list hands a row its item and knows nothing of the type.
 */
import { createContext, useContext } from 'react';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import { useGroupedByDateSectionHeaderText } from '@/core/ui/components/dateSections';
import { PaginatedEndpointSectionList } from '@/core/ui/components/PaginatedEndpointSectionList';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useFetchAllPies } from '@/features/pies/fetchPies';
import { TransactionsEmptyState } from '@/features/wallets/EmptyListState';
import { TransactionsSkeleton } from '@/features/wallets/TransactionSkeletons';
import { SpareChangeTransaction } from './SpareChangeTransaction';
import { type RoundUpsTransactionWithPie, useGetRoundUpsTransactionsWithPies } from './useGetRoundUpsTransactionsWithPies';

/**
 * The default counts only for a row rendered outside the provider; the screen sets the real type.
 */
const TypeContext = createContext<RoundUpsSettingsType>('SPARE_CHANGE');

export function RoundUpsTransactionsScreenContent({ settingsId, type }: ScreenProps<{ settingsId: number; type: RoundUpsSettingsType }>) {
  // Called for its effect alone: the return value isn't used here.
  useFetchAllPies();
  const { extractEntityId: _, ...transactions } = useGetRoundUpsTransactionsWithPies({ settingsId });
  return (
    <TypeContext.Provider value={type}>
      <PaginatedEndpointSectionList
        endpoint={{ ...transactions, extractEntityId: getId }}
        getSectionHeaderText={useGroupedByDateSectionHeaderText({ period: 'month', compareBy: 'timeCreated' })}
        ItemComponent={Item}
        LoadingStateComponent={TransactionsSkeleton}
        EmptyStateComponent={Empty}
        onEndReachedThreshold={2}
        testID="round-ups-investments-list"
      />
    </TypeContext.Provider>
  );
}

const getId = ({ id }: RoundUpsTransactionWithPie) => id;

/**
 * Kept at module level, like Empty: a component made during render would be a new type each time,
 * and React would remount the rows.
 */
const Item = ({ item }: { item: RoundUpsTransactionWithPie }) => (
  <CoreView paddingHorizontal={DefaultScrollViewPadding}>
    <SpareChangeTransaction type={useContext(TypeContext)} transaction={item} />
  </CoreView>
);

const Empty = () => (
  <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingTop={10}>
    <TransactionsEmptyState />
  </CoreView>
);
