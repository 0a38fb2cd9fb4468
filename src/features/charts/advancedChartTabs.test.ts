import { waitFor } from '@testing-library/react';
import * as toasts from '@/core/ui/components/showToast';
import { hurryTimers } from '@/core/util/testing';
import { setUpSession } from '@/store/testing';
import {
  type AdvancedChartTabsState,
  openAdvancedChartTabWithTicker,
  removeAdvancedChartTab,
  removeAdvancedChartTabsToTheRight,
  removeAllOtherAdvancedChartTabs,
  saveAdvancedChartLayout,
  selectAdvancedChartTab,
  useGetAdvancedChartLayout,
  useGetAdvancedChartTabs,
  useUpdateAdvancedChartTabs,
  writeAdvancedChartTabs,
} from './advancedChartTabs';
import { charts } from './registerCharts';

const session = setUpSession({ features: [charts] });
hurryTimers();

const tab = (id: string, ...tickers: string[]) => ({ id, instruments: tickers.map((ticker) => ({ ticker, direction: 'buy' as const })) });
const start = (selectedTabId: string): void =>
  useGetAdvancedChartTabs.setData({}, { selectedTabId, tabs: [tab('a', 'A'), tab('b', 'B'), tab('c', 'C', 'D')], layoutsByTabId: {} });
const read = () => useGetAdvancedChartTabs.getData({}) as AdvancedChartTabsState;
const describeTabs = () =>
  `${read()
    .tabs.map(({ id }) => id)
    .join('')}:${read().selectedTabId}`;

test.each([
  ['the selected one, and its right neighbour takes over', 'b', () => removeAdvancedChartTab('b'), 'ac:c'],
  ['the last one, and the new last one takes over', 'c', () => removeAdvancedChartTab('c'), 'ab:b'],
  ['another one', 'a', () => removeAdvancedChartTab('b'), 'ac:a'],
  ['those to the right, the selected one too', 'c', () => removeAdvancedChartTabsToTheRight('a'), 'a:a'],
  ['all others', 'c', () => removeAllOtherAdvancedChartTabs('b'), 'b:b'],
  ['one that is not there', 'a', () => removeAllOtherAdvancedChartTabs('x'), 'abc:a'],
])('closing %s', (_, selected, close, expected) => {
  start(selected);
  close();
  expect(describeTabs()).toBe(expected);
});

test('an instrument opens in its own tab, and a new one only where none is its alone', () => {
  start('a');
  void openAdvancedChartTabWithTicker('B');
  expect(describeTabs()).toBe('abc:b');
  void openAdvancedChartTabWithTicker('D');
  expect(read().tabs.at(-1)).toEqual({ id: read().selectedTabId, instruments: [{ ticker: 'D', direction: 'buy' }] });
  expect(() => selectAdvancedChartTab('x')).toThrow('Could not select tab with id x - does not exist');
});

test('an instrument that is asked for before the tabs are known opens as soon as they are', async () => {
  useGetAdvancedChartTabs.reset();
  await openAdvancedChartTabWithTicker('E');
  expect(read().tabs.at(-1)).toMatchObject({ id: read().selectedTabId, instruments: [{ ticker: 'E' }] });
});

test('a chart that was just opened stays when the tabs are read anew', async () => {
  start('a');
  void openAdvancedChartTabWithTicker('F');
  const { selectedTabId } = read();
  await useGetAdvancedChartTabs.execute({}, { staleAfterMs: 0 });
  expect(read().selectedTabId).toBe(selectedTabId);
  expect(read().tabs.at(-1)).toMatchObject({ id: selectedTabId, instruments: [{ ticker: 'F' }] });
});

test('the chart on display stays though another device has chosen another one', async () => {
  start('a');
  await useUpdateAdvancedChartTabs.endpoint.execute({
    body: { selectedTabId: 'b', tabs: read().tabs.slice(0, 2), updatedLayoutsById: {} },
  });
  await useGetAdvancedChartTabs.execute({}, { staleAfterMs: 0 });
  expect(describeTabs()).toBe('ab:a');
});

test('each of several that wait for a write knows that the last change is there', async () => {
  const written: string[] = [];
  const stop = useUpdateAdvancedChartTabs.onDidExecute((_answer, { body }) => void written.push(body.selectedTabId));
  start('a');
  selectAdvancedChartTab('b');
  void writeAdvancedChartTabs();
  await Promise.resolve();
  selectAdvancedChartTab('c');
  void writeAdvancedChartTabs();
  await writeAdvancedChartTabs();
  expect(written).toEqual(['b', 'c']);
  stop();
});

test('tabs and what is drawn in them are there after a restart', async () => {
  start('a');
  saveAdvancedChartLayout('b', { drawings: [1] });
  selectAdvancedChartTab('b');
  await writeAdvancedChartTabs();
  useGetAdvancedChartTabs.reset();
  useGetAdvancedChartLayout.reset();
  await useGetAdvancedChartTabs.execute({});
  expect(describeTabs()).toBe('abc:b');
  expect(useGetAdvancedChartLayout.getData({ path: { tabId: 'b' } })).toEqual({ layout: { drawings: [1] } });
});

test('what is drawn without a network is written once there is one', async () => {
  const written = jest.fn();
  const stop = useUpdateAdvancedChartTabs.onDidExecute((_answer, { body }) => written(body.updatedLayoutsById));
  const offline = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'));
  start('a');
  saveAdvancedChartLayout('a', { drawings: [2] });
  await writeAdvancedChartTabs();
  offline.mockRestore();
  await waitFor(() => expect(written).toHaveBeenCalledWith({ a: { drawings: [2] } }));
  stop();
});

test('a chart that the service refuses keeps no other one from being saved, and its customer hears of it', async () => {
  const toast = jest.spyOn(toasts, 'showToast');
  const send = globalThis.fetch;
  const refusing = jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async (...request) =>
      JSON.stringify(request).includes('too large') ? new Response('{}', { status: 413 }) : send(...request),
    );
  start('a');
  saveAdvancedChartLayout('a', { drawings: ['too large'] });
  saveAdvancedChartLayout('b', { drawings: [5] });
  selectAdvancedChartTab('b');
  await writeAdvancedChartTabs();
  refusing.mockRestore();
  expect(toast).toHaveBeenCalledTimes(1);
  useGetAdvancedChartTabs.reset();
  useGetAdvancedChartLayout.reset();
  await useGetAdvancedChartTabs.execute({});
  expect(describeTabs()).toBe('abc:b');
  expect(useGetAdvancedChartLayout.getData({ path: { tabId: 'b' } })).toEqual({ layout: { drawings: [5] } });
});

test('while nothing can be written, the charts that were not changed can be read', async () => {
  start('a');
  saveAdvancedChartLayout('b', { drawings: [3] });
  await writeAdvancedChartTabs();
  useGetAdvancedChartLayout.reset();
  await session.service.control('answer', { path: '/rest/v3/chart-preferences/preferences', status: 500, body: {} });
  saveAdvancedChartLayout('a', { drawings: [4] });
  await writeAdvancedChartTabs();
  const readLayout = async (tabId: string) => {
    const result = await useGetAdvancedChartLayout.execute({ path: { tabId } }, { staleAfterMs: 0 });
    return result.ok && result.data.layout;
  };
  expect([await readLayout('a'), await readLayout('b')]).toEqual([false, { drawings: [3] }]);
  await session.service.control('answer', { path: '/rest/v3/chart-preferences/preferences' });
  await writeAdvancedChartTabs();
});

test('another tab of the browser keeps its chart, and loses none that was added here', async () => {
  const heard: unknown[] = [];
  const otherTab = new BroadcastChannel('advanced-charts');
  otherTab.onmessage = ({ data }) => void heard.push(data);
  start('a');
  saveAdvancedChartLayout('a', { drawings: [3] });
  await writeAdvancedChartTabs();
  await waitFor(() => expect(heard).toEqual([{ customerId: 1, tabs: read().tabs, layouts: { a: { drawings: [3] } } }]));

  otherTab.postMessage({ customerId: 2, tabs: [], layouts: {} });
  otherTab.postMessage({ customerId: 1, tabs: [tab('a', 'A'), tab('n', 'N')], layouts: { n: { drawings: [4] } } });
  await waitFor(() => expect(describeTabs()).toBe('an:a'));
  expect(useGetAdvancedChartLayout.getData({ path: { tabId: 'n' } })).toEqual({ layout: { drawings: [4] } });
  otherTab.close();
});
