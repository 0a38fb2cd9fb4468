import { waitFor } from '@testing-library/react';
import { startLocalService, type RunningService } from '~/local-service/testing';
import { setDeviceIdForInterceptors } from '@/core/api/bruteForceMitigation';
import { settings } from '@/core/util/buildSettings';
import { addWebSocketStatusListener, connectWebSocket, disconnectWebSocket, getWebSocketStatus } from '@/core/socket/connection';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { getHasAccountTradingData } from '@/store/accountTradingData';
import { createCentralStore } from '@/store/createCentralStore';
import { startTellingCustomerFacts } from '@/store/customer';
import { loadersSlice } from '@/store/loaders';
import { logInWithPassword } from '@/store/session';
import { startFollowingNetwork } from './followNetwork';

let service: RunningService;
beforeAll(async () => {
  service = await startLocalService();
  await initLocalStorage();
  settings.serviceUrls.public = `${service.url}/live`;
  setDeviceIdForInterceptors('device');
  createCentralStore({ slices: [loadersSlice], workflows: [] });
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
    await waitFor(() => expect(statuses).toEqual(['disconnected', 'connecting', 'connected']), { timeout: 500 });
  };
  // The browser may be wrong about it.
  await turn('offline');
  expect(getHasAccountTradingData()).toBe(false);
  await turn('online');
  await waitFor(() => expect(getHasAccountTradingData()).toBe(true));
});
