/*
 * Heads the list with the summary of the records and, while filters are active, their count and a
 * button to clear them. Clearing loads the first page of the unfiltered search before it resets
 * the store, so the present list stays until its successor is ready. The list's empty state clears
 * through the same function.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { Spinner } from '@/core/ui/Spinner';
import { useSearchCryptoHistory } from '../cryptoHistoryEndpoints';
import { type CryptoHistoryFiltersState, countActiveFilters } from '../filters/cryptoHistoryFilters';
import type { HistorySummaryRow } from '../historyRecords';
import { HistoryBox } from '../records/HistoryDetails';
import { CryptoHistoryRecordsListHeaderItem } from './CryptoHistoryRecordsListHeaderItem';

/**
 * `summary` is null or undefined when the service sends none or it cannot be parsed, and the box
 * then shows a text instead of rows.
 */
type Props = {
  summary: readonly HistorySummaryRow[] | null | undefined;
  filtersStore: CryptoHistoryFiltersState;
};

/** What the chosen filters come to, and the way out of them. */
export function ListHeader({ summary, filtersStore }: Props) {
  const t = useTranslate();
  return (
    <CoreView paddingHorizontal={20} paddingTop={10} paddingBottom={10} gap={10}>
      <CoreRow justifyContent="space-between">
        <CoreText.ContentTitle lineHeight="compact" testID="crypto-history-summary">
          {t('pro-upgrade.summary.title')}
        </CoreText.ContentTitle>
        <ClearFiltersButton filtersStore={filtersStore} />
      </CoreRow>
      <HistoryBox>
        {summary ? (
          summary.map((row, index) => <CryptoHistoryRecordsListHeaderItem key={index} data={row} testID={`crypto-summary-item-${index}`} />)
        ) : (
          <CoreText.FinePrint color="text2" textAlign="center">
            {t('history.summary.no-data')}
          </CoreText.FinePrint>
        )}
      </HistoryBox>
    </CoreView>
  );
}

/** The list turns once all its records are there. */
export async function clearFilters({ resetAllFilters }: CryptoHistoryFiltersState): Promise<void> {
  // Reset and prefetch take the same empty body, so the search that is dropped is the one fetched
  // again.
  useSearchCryptoHistory.reset({ body: {} });
  await useSearchCryptoHistory.prefetchFirstPage({ body: {} });
  // Taken off the store by destructuring, so this function must work without `this`.
  resetAllFilters();
}

function ClearFiltersButton({ filtersStore }: Pick<Props, 'filtersStore'>) {
  const t = useTranslate();
  const [isClearing, setIsClearing] = useState(false);
  const count = countActiveFilters(filtersStore);
  // Has to stay below the hooks, which must run even when there is nothing to show.
  if (count === 0) return null;
  const clear = async () => {
    setIsClearing(true);
    await clearFilters(filtersStore);
    // With no filters left the button renders nothing but stays mounted. Without this line, the
    // next filter chosen would bring it back still spinning and disabled.
    setIsClearing(false);
  };
  // A count of 1 takes the singular text, 2 or more the plural. While clearing, the button is
  // disabled so that a second press starts nothing, and the spinner has the icon's size of 16.
  return (
    <CoreRow gap={6}>
      <CoreText.FinePrint testID="active-filters">{`${count} ${t(count > 1 ? 'history.filters' : 'history.filter')}`}</CoreText.FinePrint>
      <CoreView hitSlop={12} disabled={isClearing} onPress={clear} aria-label={t('history.filter.reset')} testID="clear-filters">
        {isClearing ? <Spinner size="small" style={{ width: 16, height: 16 }} /> : <Icon name="history-clear" size={16} />}
      </CoreView>
    </CoreRow>
  );
}
