import { waitFor } from '@testing-library/react';
import { setDeviceIdForInterceptors } from '@/core/api/bruteForceMitigation';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { loadersSlice } from '@/core/centralStore/loaders';
import { addWebSocketStatusListener, connectWebSocket, disconnectWebSocket, getWebSocketStatus } from '@/core/socket/connection';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { settings } from '@/core/util/buildSettings';
import { getHasAccountTradingData } from '@/store/account/accountTradingData';
import { startTellingCustomerFacts } from '@/store/customer/customer';
import { logInWithPassword } from '@/store/session/session';
import { startLocalService, type RunningService } from '~/local-service/testing';
import { startFollowingNetwork } from './followNetwork';

let service: RunningService;
beforeAll(async () => {
  service = await startLocalService();
  await initLocalStorage();
  settings.serviceUrls.public = `${service.url}/live`;
  setDeviceIdForInterceptors('device');
  createCentralStore({ slices: [loadersSlice] });
  startTellingCustomerFacts();
  startFollowingNetwork();
  // There are no texts here to refresh.
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});
afterAll(async () => {
  disconnectWebSocket();
  await service.stop();
});

test('prices and figures are live again as soon as the network returns', async () => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  connectWebSocket();
  await waitFor(() => expect(getWebSocketStatus()).toBe('connected'));
  const statuses: string[] = [];
  addWebSocketStatusListener((status) => statuses.push(status));
  const isOnline = jest.spyOn(navigator, 'onLine', 'get');
  const turn = async (type: 'online' | 'offline') => {
    statuses.length = 0;
    isOnline.mockReturnValue(type === 'online');
    window.dispatchEvent(new Event(type));
    await waitFor(() => expect(statuses).toEqual(['disconnected', 'connecting', 'connected']), { timeout: 60_000 });
  };
  // The browser may be wrong about it.
  await turn('offline');
  expect(getHasAccountTradingData()).toBe(false);
  await turn('online');
  await waitFor(() => expect(getHasAccountTradingData()).toBe(true));
});
