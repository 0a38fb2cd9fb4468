/*
 * Starts the app on a database whose requests never finish, and checks that it still initializes
 * and shows the welcome screen.
 */
import { getReduxState } from '@/core/centralStore/centralStore';
import { useTabsStore } from '@/core/layout/tabs';
import { settings } from '@/core/util/buildSettings';
import { hurryTimers } from '@/core/util/testing';
import { selectApp } from '@/store/customer/appSlice';
import { start } from './start';

hurryTimers();

test('with a database that opens and never answers, the welcome screen comes', async () => {
  for (const method of ['info', 'warn', 'error'] as const) jest.spyOn(console, method).mockImplementation(() => {});
  // Every property but `transaction` is a function that returns a bare object. Nothing ever calls
  // `onsuccess` or `onerror` on such an object, so who waits for the request waits without end.
  const silent = new Proxy({}, { get: (_, name) => (name === 'transaction' ? {} : () => ({})) }) as IDBObjectStore;
  jest.spyOn(IDBDatabase.prototype, 'transaction').mockReturnValue({ objectStore: () => silent } as unknown as IDBTransaction);
  settings.isDevServer = false;
  settings.serviceUrls.public = 'http://localhost:1/live';
  await start();
  expect([getReduxState(selectApp).isInitialized, useTabsStore.getState().introShown]).toEqual([true, true]);
});
