import { waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import type { Workflow } from '@/core/centralStore/createWorkflow';
import { createLoader, getGlobalLoader, loadersSlice, loadersWorkflow } from '@/core/centralStore/loaders';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { useGlobalLoaderStore } from '@/core/ui/components/globalLoader';
import { getHiddenHintsCount, getIsHintHidden, hintsSlice, hintsWorkflow, initHints } from '@/core/ui/hints';
import { settings } from '@/core/util/buildSettings';
import { delay } from '@/core/util/time';
import { currencyConversionRatesSlice, currencyConversionRatesWorkflow } from '@/store/account/currencyConversionRates';
import { appSlice, selectApp } from '@/store/customer/appSlice';

beforeAll(async () => {
  await initLocalStorage();
  createCentralStore({
    slices: [appSlice, loadersSlice, hintsSlice, currencyConversionRatesSlice],
    workflows: [loadersWorkflow as Workflow, hintsWorkflow as Workflow, currencyConversionRatesWorkflow],
  });
});

test('the two reserved ids show the global loader, and are not kept', () => {
  const { startLoading, stopLoading, resetState } = loadersSlice.actions;
  const isShown = () => ['with-mask', 'without-mask'].map((kind) => useGlobalLoaderStore.getState()[kind as 'with-mask']);
  dispatch(startLoading(getGlobalLoader('with-mask')));
  dispatch(startLoading(createLoader('order')));
  expect([isShown(), getReduxState(loadersSlice.selectSlice)]).toEqual([[true, false], { 'loading-order': true }]);
  dispatch(stopLoading(getGlobalLoader('with-mask')));
  expect(isShown()).toEqual([false, false]);
  dispatch(startLoading(getGlobalLoader('without-mask')));
  dispatch(resetState());
  expect([isShown(), getReduxState(loadersSlice.selectSlice)]).toEqual([[false, false], {}]);
});

test('a version that no longer works can’t be kept because a newer one is also recommended', () => {
  const { showUpdateAppVersion } = appSlice.actions;
  const show = (...isUnsupported: boolean[]) => {
    dispatch(appSlice.actions.hideUpdateAppVersion());
    for (const isAppVersionUnsupported of isUnsupported) dispatch(showUpdateAppVersion({ isAppVersionUnsupported }));
    return getReduxState(selectApp).updateAppVersionConfig;
  };
  expect([show(true, false), show(false, true)]).toEqual([
    { open: true, isAppVersionUnsupported: true },
    { open: true, isAppVersionUnsupported: true },
  ]);
});

test('hidden hints are there again after a restart', async () => {
  dispatch(hintsSlice.actions.hideAllHintsFromCategory('trade'));
  dispatch(hintsSlice.actions.hideHint({ category: 'pie', id: 'rebalance' }));
  expect(getReduxState(getHiddenHintsCount)).toBe(18);
  dispatch(hintsSlice.actions.resetHiddenHintsFromCategory('trade'));
  expect(appLocalStorage.get('hints')).toEqual({ trade: {}, pie: { rebalance: true } });
  dispatch(hintsSlice.actions.initState({}));
  initHints();
  expect(getReduxState((state: never) => getIsHintHidden(state, { category: 'pie', id: 'rebalance' }))).toBe(true);
});

test('a conversion rate is asked for again after ten seconds', async () => {
  settings.serviceUrls.public = 'http://localhost/live';
  const { fetchRates } = currencyConversionRatesSlice.actions;
  const send = jest.fn(async (_url: string) => new Response(JSON.stringify({ EUR: { USD: 1.1 } })));
  globalThis.fetch = send as never;
  const pair = { fromCurrency: 'EUR', toCurrency: 'USD' };
  dispatch(fetchRates([pair, { ...pair }]));
  await waitFor(() => expect(getReduxState(currencyConversionRatesSlice.selectSlice).rates).toEqual({ EUR: { USD: 1.1 } }));
  dispatch(fetchRates([pair]));
  await delay(20);
  expect(send.mock.calls.map(([url]) => url)).toEqual([expect.stringMatching(/\/buy\?pairs=EURUSD$/)]);
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 11_000);
  dispatch(fetchRates([pair]));
  await waitFor(() => expect(send).toHaveBeenCalledTimes(2));
});
