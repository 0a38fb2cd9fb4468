import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { HistoryPredefinedPeriod } from '../historyRecords';

export type DateFilterProps = {
  periods: readonly HistoryPredefinedPeriod[];
  selected?: HistoryPredefinedPeriod;
  /** Without one for any date. */
  onSelect: (period?: HistoryPredefinedPeriod) => void;
};

export const dateFilterFlyout = registerFlyout<DateFilterProps>({
  id: 'dateFilter',
  header: { getTitle: (translate) => translate('UIControls.dateNoColon') },
  content: lazy(() => import('./DateFilterFlyoutContent').then((module) => module.DateFilterFlyoutContent)),
});

export type HistoryFilterOption = { label: string; value: string; icon?: string };

export type HistoryMultiselectFilterProps = {
  title: string;
  options: readonly HistoryFilterOption[];
  selected?: readonly string[];
  /** Without any where nothing is chosen. */
  onSelect: (values?: string[]) => void;
};

export const historyMultiselectFilterFlyout = registerFlyout<HistoryMultiselectFilterProps>({
  id: 'historyMultiselectFilter',
  header: { getTitle: (_translate, { title }) => title },
  content: lazy(() => import('./HistoryMultiselectFilterFlyoutContent').then((module) => module.HistoryMultiselectFilterFlyoutContent)),
  scrollable: false,
});
