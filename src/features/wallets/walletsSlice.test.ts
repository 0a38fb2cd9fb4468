import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { changeSession } from '@/core/util/session';
import { getWalletsByCurrency, waitForWalletsToHaveData, walletsSlice } from './walletsSlice';

test('who needs the wallets waits for them, but not for long', async () => {
  createCentralStore({ accountSlices: [walletsSlice] });
  const start = performance.now();
  await waitForWalletsToHaveData();
  expect(performance.now() - start).toBeGreaterThan(900);
  const waiting = waitForWalletsToHaveData();
  dispatch(walletsSlice.actions.setWallets({ EUR: { currencyCode: 'EUR', primary: true, investPot: 1, spendingPot: 0 } }));
  await waiting;
  await waitForWalletsToHaveData();
  expect(performance.now() - start).toBeLessThan(1900);
});

test('another account starts without the wallets of the last one', () => {
  createCentralStore({ accountSlices: [walletsSlice] });
  dispatch(walletsSlice.actions.setWallets({ EUR: { currencyCode: 'EUR', primary: true, investPot: 1, spendingPot: 0 } }));
  changeSession({ customerId: 1, accountId: 2 });
  expect(getReduxState(getWalletsByCurrency)).toEqual({});
});
