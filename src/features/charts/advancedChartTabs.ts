import { randomUUID } from 'expo-crypto';
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { isRefusal } from '@/core/api/endpointErrors';
import type { Interceptor } from '@/core/api/endpointTypes';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { TradingDirectionSchema } from '@/core/schemas/tradingDirection';
import { showAlert } from '@/core/ui/components/alerts';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { showToast } from '@/core/ui/components/showToast';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time } from '@/core/util/time';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { openTabChannel } from '@/platform/otherTabs';
import { DefaultAdvancedChartDirection } from './chartDimensions';
import { AdvancedChartLayoutSchema } from './chartProtocol';

export const MaxAdvancedChartTabsCount = 50;

export const AdvancedChartTabSchema = z.object({
  id: z.string(),
  name: z.string().optional(),
  /** The first one leads. */
  instruments: z.array(z.object({ ticker: z.string(), direction: TradingDirectionSchema })),
});
export type AdvancedChartTab = z.infer<typeof AdvancedChartTabSchema>;

export const AdvancedChartTabsStateSchema = z.object({
  selectedTabId: z
    .string()
    .nullable()
    .transform((id) => id ?? ''),
  tabs: z.array(AdvancedChartTabSchema),
  layoutsByTabId: z.record(z.string(), AdvancedChartLayoutSchema),
});
export type AdvancedChartTabsState = z.output<typeof AdvancedChartTabsStateSchema>;

/** Of the chosen chart. */
export const findChartedTicker = (charts: AdvancedChartTabsState | null): string | undefined =>
  charts?.tabs.find(({ id }) => id === charts.selectedTabId)?.instruments[0]?.ticker;

const preferences = '/rest/v4/chart-preferences/preferences' as const;

/** What the service has is older than what wasn't written yet, and would take its place. */
const writeBeforeReading: Interceptor = async (_, context) => {
  await writeAdvancedChartTabs();
  return timer === undefined ? context.continue() : context.err({ type: 'unknown', statusCode: null, info: { code: 'NotWrittenYet' } });
};

/** One that isn't changed here can be read whatever becomes of the others. */
const writeLayoutBeforeReading: Interceptor = async (request, context) => {
  const tabId = String(request.path?.tabId);
  return tabId in changedLayouts || tabId in layoutsOnTheirWay ? writeBeforeReading(request, context) : context.continue();
};

/** Another device may look at another chart: here the one on display stays, and with it what one press buys. */
function keepSelected(state: AdvancedChartTabsState): AdvancedChartTabsState {
  const selected = useGetAdvancedChartTabs.getData({})?.selectedTabId;
  return selected && state.tabs.some(({ id }) => id === selected) ? { ...state, selectedTabId: selected } : state;
}

export const useGetAdvancedChartTabs = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAdvancedChartTabs',
      method: 'GET',
      path: preferences,
      response: AdvancedChartTabsStateSchema.transform(keepSelected),
    },
    interceptors: [writeBeforeReading],
  },
  globalCacheResetLevel: 2,
});

export const useGetAdvancedChartLayout = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAdvancedChartLayout',
      method: 'GET',
      path: `${preferences}/tabs/:tabId/layout`,
      payload: { path: { tabId: z.string() } },
      response: z.object({ layout: AdvancedChartLayoutSchema.optional() }),
    },
    interceptors: [writeLayoutBeforeReading],
  },
  globalCacheResetLevel: 2,
});

export const useUpdateAdvancedChartTabs = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'updateAdvancedChartTabs',
      method: 'PUT',
      path: '/rest/v3/chart-preferences/preferences',
      payload: {
        body: z.object({
          selectedTabId: z.string(),
          tabs: z.array(AdvancedChartTabSchema),
          /** Null drops one. */
          updatedLayoutsById: z.record(z.string(), z.unknown()),
        }),
      },
    },
    options: { isIdempotent: true },
  },
});

const getLayoutPayload = (tabId: string) => ({ path: { tabId } });

// Writing: changes that come together go together, one write at a time, and the last state wins.

const GROUP_WITHIN = 300;
const TRY_AGAIN_AFTER = 5 * Time.SECOND;
let changedLayouts: Record<string, unknown> = {};
let layoutsOnTheirWay: Record<string, unknown> = {};
let timer: ReturnType<typeof setTimeout> | undefined;
let writing: Promise<void> | undefined;
let isDue = false;

function commit(): void {
  isDue = true;
  timer ??= setTimeout(() => void writeAdvancedChartTabs(), GROUP_WITHIN);
}

type Change = { customerId: number | null; tabs: AdvancedChartTab[]; layouts: Record<string, unknown> };
let tellOtherTabs = (_change: Change) => {};

/** Each of the browser's tabs writes all charts: without this the last one would drop what others have added. Called once at start-up. */
export function startSharingAdvancedChartTabs(): void {
  tellOtherTabs = openTabChannel<Change>(({ customerId, tabs, layouts }) => {
    if (customerId !== getSessionStamp().customerId || !useGetAdvancedChartTabs.getData({})) return;
    useGetAdvancedChartTabs.updateData({}, (data) => {
      data.tabs = tabs;
      if (!tabs.some(({ id }) => id === data.selectedTabId)) data.selectedTabId = tabs[0]?.id ?? '';
    });
    for (const [tabId, layout] of Object.entries(layouts))
      useGetAdvancedChartLayout.setData(getLayoutPayload(tabId), { layout: layout ?? undefined });
  }, 'advanced-charts');
}

/** At once, for who leaves. */
export async function writeAdvancedChartTabs(): Promise<void> {
  clearTimeout(timer);
  timer = undefined;
  await writing;
  const state = useGetAdvancedChartTabs.getData({});
  // Another call that waited, too, may have begun the next one.
  if (!isDue || !state) return writing;
  isDue = false;
  const stamp = getSessionStamp();
  const updatedLayoutsById = changedLayouts;
  layoutsOnTheirWay = changedLayouts;
  changedLayouts = {};
  const { selectedTabId, tabs } = state;
  tellOtherTabs({ customerId: stamp.customerId, tabs, layouts: updatedLayoutsById });
  const write = async (layouts: Record<string, unknown>): Promise<void> => {
    const result = await useUpdateAdvancedChartTabs.execute({ body: { selectedTabId, tabs, updatedLayoutsById: layouts } });
    if (result.ok || !isCurrentSession(stamp)) return;
    const ids = Object.keys(layouts);
    const isRefused = isRefusal(result.error) && ![401, 429].includes(result.error.statusCode);
    // Each by itself, and the tabs without: one that is refused, and would be again, keeps nothing else from being saved.
    if (isRefused && ids.length > 1) {
      for (const id of ids) if (isCurrentSession(stamp)) await write({ [id]: layouts[id] });
      return;
    }
    if (isRefused) showToast(translate('advanced-charts.not-saved'));
    if (isRefused && ids.length > 0) return write({});
    // The next write takes them along: it replaces the whole state, so that nothing happens twice.
    changedLayouts = { ...layouts, ...changedLayouts };
    isDue = true;
    if (!isRefused) timer ??= setTimeout(() => void writeAdvancedChartTabs(), TRY_AGAIN_AFTER);
  };
  writing = write(updatedLayoutsById).finally(() => void (layoutsOnTheirWay = {}));
  await writing;
}

/** What wasn't written belongs to who has gone. */
export function forgetUnwrittenAdvancedChartTabs(): void {
  clearTimeout(timer);
  timer = undefined;
  changedLayouts = {};
  isDue = false;
}

export function saveAdvancedChartLayout(tabId: string, layout: unknown): void {
  if (!useGetAdvancedChartTabs.getData({})?.tabs.some(({ id }) => id === tabId)) return;
  useGetAdvancedChartLayout.setData(getLayoutPayload(tabId), { layout });
  changedLayouts[tabId] = layout;
  commit();
}

/** The layout of the tab on display comes with the tabs. */
export function seedAdvancedChartLayout({ selectedTabId, layoutsByTabId }: AdvancedChartTabsState): void {
  const layout = layoutsByTabId[selectedTabId];
  if (layout === undefined || useGetAdvancedChartLayout.getData(getLayoutPayload(selectedTabId))?.layout !== undefined) return;
  useGetAdvancedChartLayout.setData(getLayoutPayload(selectedTabId), { layout });
}

const isOnlyOf = (tab: AdvancedChartTab | undefined, ticker: string) =>
  tab?.instruments.length === 1 && tab.instruments[0]?.ticker === ticker;

/** Selects the instrument's own tab, or adds one. Changes `data` in place, and tells whether it did. */
export function maybeMutateAdvancedChartsTabsState({
  data,
  newSelectedTicker: ticker,
}: {
  data: AdvancedChartTabsState | null | undefined;
  newSelectedTicker: string;
}): boolean {
  if (!data) return false;
  const existing = data.tabs.find((tab) => isOnlyOf(tab, ticker));
  if (existing) {
    const selected = data.tabs.find(({ id }) => id === data.selectedTabId);
    if (isOnlyOf(selected, ticker)) return false;
    data.selectedTabId = existing.id;
    return true;
  }
  if (data.tabs.length >= MaxAdvancedChartTabsCount) {
    showAlert({
      title: translate('advanced-charts.alert.max-open-tabs.title'),
      message: translate('advanced-charts.alert.max-open-tabs.description', { quantity: MaxAdvancedChartTabsCount }),
    });
    return false;
  }
  const id = randomUUID();
  useGetAdvancedChartLayout.setData(getLayoutPayload(id), {});
  data.tabs.push({ id, instruments: [{ ticker, direction: DefaultAdvancedChartDirection }] });
  data.selectedTabId = id;
  return true;
}

function change(recipe: (state: AdvancedChartTabsState) => void): void {
  if (!useGetAdvancedChartTabs.getData({})) return;
  useGetAdvancedChartTabs.updateData({}, recipe);
  commit();
}

/** At once where the tabs are known, else as soon as they are. */
export async function openAdvancedChartTabWithTicker(ticker: string): Promise<void> {
  if (!useGetAdvancedChartTabs.getData({})) {
    const tabs = await coverWhileSlow(useGetAdvancedChartTabs.execute({}));
    if (!tabs.ok) return tabs.error.handle();
  }
  change((data) => void maybeMutateAdvancedChartsTabsState({ data, newSelectedTicker: ticker }));
}

/** For tabs that are just arriving, and aren't stored yet. */
export function openAdvancedChartTabIn(data: AdvancedChartTabsState, ticker: string): void {
  if (maybeMutateAdvancedChartsTabsState({ data, newSelectedTicker: ticker })) commit();
}

export function selectAdvancedChartTab(tabId: string): void {
  const state = useGetAdvancedChartTabs.getData({});
  if (!state || state.selectedTabId === tabId) return;
  if (!state.tabs.some(({ id }) => id === tabId)) throw new Error(`Could not select tab with id ${tabId} - does not exist`);
  change((data) => void (data.selectedTabId = tabId));
}

function remove(tabId: string, isKept: (index: number, position: number) => boolean): void {
  change((data) => {
    const position = data.tabs.findIndex(({ id }) => id === tabId);
    const kept = data.tabs.filter((_, index) => isKept(index, position));
    if (position === -1 || kept.length === 0 || kept.length === data.tabs.length) return;
    for (const { id } of data.tabs) if (!kept.some((tab) => tab.id === id)) changedLayouts[id] = null;
    data.tabs = kept;
    if (!kept.some(({ id }) => id === data.selectedTabId)) data.selectedTabId = kept[Math.min(position, kept.length - 1)]!.id;
  });
}

export const removeAdvancedChartTab = (tabId: string): void => remove(tabId, (index, position) => index !== position);
export const removeAdvancedChartTabsToTheRight = (tabId: string): void => remove(tabId, (index, position) => index <= position);
export const removeAllOtherAdvancedChartTabs = (tabId: string): void => remove(tabId, (index, position) => index === position);

export function useAdvancedChartTabName(tab: AdvancedChartTab | undefined): string {
  const translate = useTranslate();
  const fullName = useInstrument(tab?.instruments[0]?.ticker ?? '')?.fullName;
  if (!tab) return '';
  return tab.name ?? (tab.instruments.length > 1 ? translate('advanced-chart.name.placeholder') : (fullName ?? ''));
}
