/*
 * Draws the row of filter tags for crypto history, and the placeholder that stands in for it until
 * the choices have loaded. The choices come in as props and the chosen values from `filtersStore`.
 * Pressing a tag opens a flyout that is given one of the store's setters, so a choice goes into
 * the store and comes back as the tag's new text. The row keeps no choice of its own, so it works
 * the same with any store it is handed.
 */
import { useCallback } from 'react';
import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import { useTranslate } from '@/core/l10n/useTranslate';
import { Missing } from '@/core/ui/components/Missing';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import type { CryptoHistoryCoin, HistoryFilter } from '../cryptoHistoryEndpoints';
import type { CryptoHistoryFiltersState } from '../filters/cryptoHistoryFilters';
import { getPeriodLabel } from '../filters/DateFilterFlyoutContent';
import { FilterTag } from '../filters/FilterTag';
import { dateFilterFlyout, historyMultiselectFilterFlyout } from '../filters/historyFilterFlyouts';
import { useRenewedPeriod } from '../filters/useRenewedPeriod';
import type { HistoryPredefinedPeriod } from '../historyRecords';
import { cryptoHistoryCoinsFilterFlyout } from './cryptoHistoryScreens';
import { useCryptoHistoryFilterChoices } from './useCryptoHistoryFilterChoices';

/**
 * Types and statuses share this map, keyed by the filter's value. It is partial because the
 * service names the values: one without an entry gets the plain 'history' icon.
 */
const icons: Partial<Record<string, string>> = {
  BUY: 'history-buy',
  SELL: 'history-sell',
  DEPOSIT: 'history-deposit-',
  WITHDRAW: 'history-withdraw',
  COMPLETED: 'history-completed-',
  CANCELLED: 'history-cancelled-',
  EXPIRED: 'history-expired',
  REJECTED: 'history-rejected',
};

type Props = {
  allTypes: readonly HistoryFilter[];
  allStatuses: readonly HistoryFilter[];
  allPredefinedPeriods: readonly HistoryPredefinedPeriod[];
  allTickers: readonly CryptoHistoryCoin[];
  /**
   * Carries the chosen values together with their setters. A filter that is undefined shows as not
   * chosen.
   */
  filtersStore: CryptoHistoryFiltersState;
  paddingHorizontal?: number;
};

export function CryptoHistoryFilters({
  allTypes,
  allStatuses,
  allPredefinedPeriods,
  allTickers,
  filtersStore,
  paddingHorizontal = 20,
}: Props) {
  const t = useTranslate();
  const { typesFilter, statusesFilter, coinsFilter, datesFilter } = filtersStore;
  useRenewedPeriod(allPredefinedPeriods, datesFilter, filtersStore.setDatesFilter);
  // The label is tried as a text key, with the service's context filled in. Where that gives
  // nothing, the label itself is shown rather than a blank.
  const toOptions = (filters: readonly HistoryFilter[]) =>
    filters.map(({ label, value, context }) => ({
      label: t([label], formatServiceValues(context)) ?? label,
      value,
      icon: icons[value] ?? 'history',
    }));
  const types = toOptions(allTypes);
  const statuses = toOptions(allStatuses);
  // Coin names are shown as the service sends them, without translation.
  const coins = allTickers.map(({ ticker, prettyName }) => ({ label: prettyName, value: ticker }));
  /** What is chosen takes the place of the filter's name. */
  const show = (name: string, options: readonly { label: string; value: string }[], values: readonly string[] = []) => ({
    text: options.flatMap(({ label, value }) => (values.includes(value) ? [label] : [])).join(', ') || name,
    selected: values.length > 0,
  });
  const openPeriods = dateFilterFlyout.useOpen(() => ({
    periods: allPredefinedPeriods,
    selected: datesFilter,
    onSelect: filtersStore.setDatesFilter,
  }));
  // Types and statuses use the same flyout and differ in title, options and setter.
  const openTypes = historyMultiselectFilterFlyout.useOpen(() => ({
    title: t('history.filter.type'),
    options: types,
    selected: typesFilter,
    onSelect: filtersStore.setTypesFilter,
  }));
  // This flyout gets the coins themselves, not the label and value pairs above, because it draws
  // an avatar from each ticker.
  const openCoins = cryptoHistoryCoinsFilterFlyout.useOpen(() => ({
    coins: allTickers,
    selected: coinsFilter,
    onSelect: filtersStore.setCoinsFilter,
  }));
  const openStatuses = historyMultiselectFilterFlyout.useOpen(() => ({
    title: t('history.filter.status'),
    options: statuses,
    selected: statusesFilter,
    onSelect: filtersStore.setStatusesFilter,
  }));
  // A tag lists the chosen labels in the order of the options, not of choosing: SELL picked before
  // BUY still reads in the order of `allTypes`. A chosen value that has no option adds no text,
  // but the tag still counts as selected.
  return (
    <CoreScrollView horizontal contentContainerStyle={{ gap: 10, paddingHorizontal, paddingVertical: 5 }} style={{ flexGrow: 0 }}>
      <FilterTag.Arrow
        text={datesFilter ? getPeriodLabel(datesFilter, t) : t('UIControls.dateNoColon')}
        selected={!!datesFilter}
        onPress={openPeriods}
        testID="filter-date"
      />
      <FilterTag.Arrow {...show(t('history.filter.type'), types, typesFilter)} onPress={openTypes} testID="filter-type" />
      <FilterTag.Arrow {...show(t('history.filter.coin'), coins, coinsFilter)} onPress={openCoins} testID="filter-coin" />
      <FilterTag.Arrow {...show(t('history.filter.status'), statuses, statusesFilter)} onPress={openStatuses} testID="filter-status" />
    </CoreScrollView>
  );
}

/**
 * One bone for each of the four tags. The height of 50 is a bone's 40 with a padding of 5 above
 * and below.
 */
const CryptoHistoryFiltersSkeleton = ({ paddingHorizontal }: Pick<Props, 'paddingHorizontal'>) => (
  <CoreView flexDirection="row" gap={10} height={50} paddingVertical={5} paddingHorizontal={paddingHorizontal} overflow="hidden">
    {[90, 84, 84, 96].map((width, index) => (
      <Skeleton.Bone key={index} width={width} height={40} borderRadius={12} />
    ))}
  </CoreView>
);

/** Until there are choices; without them, the way to ask for them again. */
export function MissingCryptoHistoryFilters({ paddingHorizontal = 20 }: Pick<Props, 'paddingHorizontal'>) {
  const { needs } = useCryptoHistoryFilterChoices();
  // React takes a new function for a new component type, so without `useCallback` each render
  // would unmount the skeleton and mount it afresh.
  const Placeholder = useCallback(() => <CryptoHistoryFiltersSkeleton paddingHorizontal={paddingHorizontal} />, [paddingHorizontal]);
  // The height equals the skeleton's, so the row keeps its size whatever is shown in it.
  return <Missing of={needs} Placeholder={Placeholder} horizontal flex="unset" height={50} paddingHorizontal={paddingHorizontal} />;
}
