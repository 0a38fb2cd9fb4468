import { type ChildProcess, fork } from 'node:child_process';
import { act, render, waitFor } from '@testing-library/react';
import { Text } from 'react-native';
import { z } from 'zod';
import { settings } from '@/core/api/settings';
import { changeSession } from '@/core/util/session';
import { delay } from '@/core/util/time';
import {
  addWebSocketStatusListener,
  connectWebSocket,
  disconnectWebSocket,
  emitMockWebSocketEvent,
  getWebSocketStatus,
  setWebSocketConnectionOptions,
  suspendWebSocket,
} from './connection';

let service: ChildProcess;
/** What reached the service, since the last look. */
let messages: unknown[][] = [];

const tell = (...order: unknown[]) => service.send(order);
const takeMessages = () => messages.splice(0);
/** Holds back leaves for a second, so quiet is a little longer. */
const becomeQuiet = () => delay(1100);

beforeAll(async () => {
  service = fork('local-service/socketFixture.mjs', { execArgv: ['--disable-warning=MODULE_TYPELESS_PACKAGE_JSON'] });
  service.on('message', (message: unknown[]) => messages.push(message));
  await waitFor(() => expect(messages[0]?.[0]).toBe('listening'), { timeout: 5000 });
  settings.serviceUrls.public = `http://localhost:${takeMessages()[0]?.[1]}/live`;
  document.cookie = 'customer=7';
});
afterAll(() => void service.kill());

test('connects', async () => {
  setWebSocketConnectionOptions((current) => current && { query: { ...current.query, dUUID: 'device' } });
  connectWebSocket();
  await waitFor(() => expect(messages).toEqual([['connected', 7, 'LIVE', 'device']]));
});
