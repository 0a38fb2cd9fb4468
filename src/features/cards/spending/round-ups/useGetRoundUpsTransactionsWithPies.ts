import { useMemo } from 'react';
import type { PieIconType } from '@/core/schemas/pies';
import type { RoundUpsTransaction } from '@/core/schemas/roundUps';
import { uniq } from '@/core/util/collections';
import type { PieCompositionSlice } from '@/features/pies/PieCompositionOverview';
import { useGetPiesInfoByIds } from '@/features/pies/pieEndpoints';
import { usePiesStore } from '@/features/pies/pieStore';
import { useGetRoundUpsTransactions } from '../../roundUpsEndpoints';

export type RoundUpsTransactionWithPie = RoundUpsTransaction & {
  pie: { name: string; icon?: string; iconType?: PieIconType; slices: readonly PieCompositionSlice[] };
};

/** Each with the pie that it went into: also those that are gone, by their name. What went into an unknown one is left out. */
export function useGetRoundUpsTransactionsWithPies({
  settingsId,
  numberOfTransactions,
}: {
  settingsId: number;
  numberOfTransactions?: number;
}) {
  const transactions = useGetRoundUpsTransactions({ query: { settingsId } });
  const piesById = usePiesStore((state) => state.piesById);
  const loaded = useMemo(() => transactions.data?.slice(0, numberOfTransactions) ?? null, [transactions.data, numberOfTransactions]);
  const missing = useMemo(() => loaded && uniq(loaded.map(({ pieId }) => pieId).filter((id) => !piesById.has(id))), [loaded, piesById]);
  // The rows that are there stay while a further page's pies are asked for.
  const others = useGetPiesInfoByIds(missing ? { body: missing } : null, { keepPreviousPayloadData: true });
  const data = useMemo((): RoundUpsTransactionWithPie[] | null => {
    // A failure leaves out what it would have named.
    if (!loaded || (!others.data && !others.error && missing?.length)) return null;
    return loaded.flatMap((transaction) => {
      const pie = piesById.get(transaction.pieId);
      if (pie) return { ...transaction, pie: { ...pickLooks(pie.settings), slices: pie.instruments } };
      const other = others.data?.find(({ id }) => id === transaction.pieId);
      return other ? { ...transaction, pie: { ...pickLooks(other), slices: [] } } : [];
    });
  }, [loaded, missing, others.data, others.error, piesById]);
  return {
    ...transactions,
    data,
    isLoadingFirstPage: data === null && !transactions.error,
    isLoadingNextPage: transactions.isLoadingNextPage || others.isLoading,
  };
}

const pickLooks = ({ name, icon, iconType }: { name: string; icon?: string; iconType?: PieIconType }) => ({ name, icon, iconType });
