/*
 * Keeps the charts' settings in one storage entry, nested by account and then by chart. Reads go
 * through `getPerformanceChartSettings`, which falls back to the defaults, and writes through
 * `store`, which merges a partial change. The hooks subscribe to the entry, so a write from one
 * place shows wherever the same setting is in use.
 */
import { useCallback, useSyncExternalStore } from 'react';
import { type PerformanceChartSettings, PerformanceChartSettingsDefaultValues } from '@/core/schemas/performanceChart';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getCustomerFacts, useCustomerFact } from '@/core/util/customerFacts';

const KEY = 'performanceChartSettingsByChartIdByAccountId';
/**
 * Defined once outside the hooks, because a new function at each render would make React subscribe
 * anew.
 */
const subscribe = (onChange: () => void) => appLocalStorage.subscribe(KEY, onChange);
/**
 * The number 5 and the string '5' lead to the same settings.
 */
const toKey = (id: string | number | undefined) => String(id ?? '');

/** Read and kept for each account and each chart. */
export const getPerformanceChartSettings = (chartId: string | number, accountId = getCustomerFacts().accountId): PerformanceChartSettings =>
  appLocalStorage.get(KEY)[toKey(accountId)]?.[toKey(chartId)] ?? PerformanceChartSettingsDefaultValues;

function store(chartId: string | number, partial: Partial<PerformanceChartSettings>): void {
  const accountId = toKey(getCustomerFacts().accountId);
  void appLocalStorage.update(KEY, ({ value }) => {
    const ofAccount = (value[accountId] ??= {});
    // The first change to a chart stores the defaults along with it, so later reads find a value
    // for the other keys too.
    ofAccount[toKey(chartId)] = { ...(ofAccount[toKey(chartId)] ?? PerformanceChartSettingsDefaultValues), ...partial };
  });
}

export function usePerformanceChartSettingsState(
  chartId: string | number,
): [PerformanceChartSettings, (partial: Partial<PerformanceChartSettings>) => void] {
  const accountId = useCustomerFact('accountId');
  const settings = useSyncExternalStore(subscribe, () => getPerformanceChartSettings(chartId, accountId));
  return [settings, useCallback((partial) => store(chartId, partial), [chartId])];
}

export function usePerformanceChartSettingState<Key extends keyof PerformanceChartSettings>(
  chartId: string | number,
  key: Key,
): [PerformanceChartSettings[Key], (value: PerformanceChartSettings[Key]) => void] {
  const accountId = useCustomerFact('accountId');
  // The snapshot is the single value, so changes to other keys cause no render here.
  const value = useSyncExternalStore(subscribe, () => getPerformanceChartSettings(chartId, accountId)[key]);
  return [value, useCallback((next) => store(chartId, { [key]: next }), [chartId, key])];
}
