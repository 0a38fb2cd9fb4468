/*
 * Shows two tags above a pie's events, one for the period and one for the event types, each
 * opening a flyout. The choices come from two endpoints, while what is chosen lives in the shared
 * filter store. The flyouts write to that store through its actions, and the list of events reads
 * the same store, so the two components need no props between them.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieId } from '@/core/schemas/pies';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { writeOutCode } from '@/core/util/text';
import { getPeriodLabel } from '../filters/DateFilterFlyoutContent';
import { FilterTag } from '../filters/FilterTag';
import { dateFilterFlyout, historyMultiselectFilterFlyout } from '../filters/historyFilterFlyouts';
import { PieHistoryFiltersActions, usePieHistoryFiltersSelector } from '../filters/pieHistoryFilters';
import { useRenewedPeriod } from '../filters/useRenewedPeriod';
import { useGetPiesHistoryPeriods, useGetPiesHistoryTypes } from '../pieHistoryEndpoints';

export function PieHistoryFilters({ pieId }: { pieId: PieId }) {
  const t = useTranslate();
  const { data: periods } = useGetPiesHistoryPeriods({ path: { pieId } });
  const { data: types } = useGetPiesHistoryTypes({});
  const period = usePieHistoryFiltersSelector('datesFilter');
  const chosen = usePieHistoryFiltersSelector('typesFilter');
  useRenewedPeriod(periods, period, PieHistoryFiltersActions.setDatesFilter);
  // Until the types have arrived this is an empty list. A label from the endpoint is a translation
  // key, and a value without a translation is written out instead.
  const options = (types ?? []).map(({ label, value }) => ({ label: t([label]) ?? writeOutCode(value), value }));
  // Names follow the order of the options, not that of choosing: options A, B, C with C and A
  // chosen read "A, C". With no names the joined text is empty, and the tag falls back to its
  // title.
  const names = options.flatMap(({ label, value }) => (chosen?.includes(value) ? [label] : []));
  const openPeriods = dateFilterFlyout.useOpen(() => ({
    periods: periods ?? [],
    selected: period,
    onSelect: PieHistoryFiltersActions.setDatesFilter,
  }));
  const openTypes = historyMultiselectFilterFlyout.useOpen(() => ({
    title: t('pie-history.type'),
    options,
    selected: chosen,
    onSelect: PieHistoryFiltersActions.setTypesFilter,
  }));
  return (
    <CoreScrollView horizontal contentContainerStyle={{ gap: 10, paddingHorizontal: 20 }} style={{ flexGrow: 0 }}>
      <FilterTag.Arrow
        text={period ? getPeriodLabel(period, t) : t('UIControls.dateNoColon')}
        selected={!!period}
        onPress={openPeriods}
        testID="filter-date"
      />
      <FilterTag.Arrow
        text={names.join(', ') || t('pie-history.type')}
        selected={names.length > 0}
        onPress={openTypes}
        testID="filter-type"
      />
    </CoreScrollView>
  );
}
