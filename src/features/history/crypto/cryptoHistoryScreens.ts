/*
 * Registers the screens of crypto history, the cell for its filters and the flyout for its coins.
 * Registration happens on import, so this module must be loaded before a layout that names the
 * filters' cell is drawn. The contents are loaded lazily, which also lets them import the openers
 * from here without a cycle at load time.
 */
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { registerComponent } from '@/core/layout/registry';
import type { CryptoHistoryCoin } from '../cryptoHistoryEndpoints';
import type { CryptoHistoryRecord } from '../historyRecords';
import { CryptoHistoryScreenIds } from '../historyScreenIds';
import { createHistoryLayout } from '../records/historyLayout';

// The id must stay equal to the one in the first row of the layout below. That row is fixed at 60,
// which holds the 50 of the filters' placeholder.
registerComponent({
  id: 'cryptoHistoryFilters',
  component: lazy<object>(() =>
    import('./CryptoHistoryFiltersDetachedContainer').then((module) => module.CryptoHistoryFiltersDetachedContainer),
  ),
});

/** All that has happened in a crypto account. */
export const cryptoHistoryScreen = registerScreen({
  id: 'cryptoHistory',
  header: { getTitle: (translate) => translate('history.title'), getDescription: (translate) => translate('Account.CRYPTO') },
  defaultParams: {},
  layouts: createHistoryLayout('cryptoHistory', CryptoHistoryScreenIds, {
    type: 'rows',
    rows: [
      { type: 'row', content: { type: 'component', id: 'cryptoHistoryFilters' }, height: { min: 60, max: 60 } },
      { type: 'row', content: { type: 'detached-screen', id: 'cryptoHistory' } },
    ],
  }),
  content: lazy(() => import('./CryptoHistoryScreenContent').then((module) => module.CryptoHistoryScreenContent)),
});

/**
 * The id alone is enough to open the screen, since the details are fetched by it.
 */
export type CryptoHistoryRecordDetailsParams = {
  id: number;
  /** As the list has it. */
  record?: CryptoHistoryRecord;
};

/**
 * Opened both by a press on a row and by the detached list itself, for its first record.
 */
export const cryptoHistoryRecordDetailsScreen = registerScreen<CryptoHistoryRecordDetailsParams>({
  id: 'cryptoHistoryRecordDetails',
  header: { getLabel: (translate) => translate('history.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./CryptoHistoryRecordDetailsScreenContent').then((module) => module.CryptoHistoryRecordDetailsScreenContent)),
});

/**
 * Undefined, in `selected` or as the argument of `onSelect`, means that no coins are chosen. The
 * strings are tickers, not names.
 */
export type CryptoHistoryCoinsFilterProps = {
  coins: readonly CryptoHistoryCoin[];
  selected?: readonly string[];
  onSelect: (tickers?: string[]) => void;
};

export const cryptoHistoryCoinsFilterFlyout = registerFlyout<CryptoHistoryCoinsFilterProps>({
  id: 'cryptoHistoryCoinsFilter',
  header: { getTitle: (translate) => translate('history.filter.coin') },
  content: lazy(() => import('./CryptoHistoryCoinsFilterFlyoutContent').then((module) => module.CryptoHistoryCoinsFilterFlyoutContent)),
  scrollable: false,
});
