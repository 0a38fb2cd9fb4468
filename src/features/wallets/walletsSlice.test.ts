import { dispatch } from '@/core/util/centralStore';
import { createCentralStore } from '@/store/createCentralStore';
import { waitForWalletsToHaveData, walletsSlice } from './walletsSlice';

test('who needs the wallets waits for them, but not for long', async () => {
  createCentralStore({ slices: [walletsSlice], workflows: [] });
  const start = performance.now();
  await waitForWalletsToHaveData();
  expect(performance.now() - start).toBeGreaterThan(900);
  const waiting = waitForWalletsToHaveData();
  dispatch(walletsSlice.actions.setWallets({ EUR: { currencyCode: 'EUR', primary: true, investPot: 1, spendingPot: 0 } }));
  await waiting;
  await waitForWalletsToHaveData();
  expect(performance.now() - start).toBeLessThan(1900);
});
