import { act, fireEvent, render, waitFor } from '@testing-library/react';
import { z } from 'zod';
import { setDeviceIdForInterceptors } from '@/core/api/bruteForceMitigation';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { loadersSlice } from '@/core/centralStore/loaders';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { setAppVariant } from '@/core/util/appVariant';
import { settings } from '@/core/util/buildSettings';
import { WebPage } from '@/platform/WebPage';
import { setExceptionReaction, startHandlingErrors } from '@/store/customer/handleError';
import { logInWithPassword } from '@/store/session/session';
import { startLocalService, type RunningService } from '~/local-service/testing';
import { Captcha } from './Captcha';
import { authentication } from './registerAuthentication';
import { getTurnstileHeader, getTurnstileTestConfigHeaders, useTurnstileStore } from './turnstile';
import { useAppConfig } from './useAppConfig';

let service: RunningService;
const failures: unknown[] = [];
beforeAll(async () => {
  service = await startLocalService();
  await service.control('captcha', { siteKey: 'quiet' });
  await initLocalStorage();
  settings.serviceUrls.public = `${service.url}/live`;
  setDeviceIdForInterceptors('device');
  createCentralStore({ slices: [loadersSlice] });
  for (const name of ['InvalidCredentials', 'CaptchaFailed']) setExceptionReaction(name, () => failures.push(name));
  startHandlingErrors();
  authentication.start?.();
});
afterAll(() => service.stop());

/** What the widget does in its frame, which a test has no scripts for. */
async function drawWidget() {
  const onTokenReceived = jest.fn();
  render(<Captcha appearance="interaction-only" onTokenReceived={onTokenReceived} />);
  const page = await waitFor(() => document.querySelector('iframe')!.contentWindow!);
  const calls: unknown[] = [];
  jest.spyOn(page, 'postMessage').mockImplementation((call: unknown) => void calls.push(call));
  const tell = (data: string, { source = page, origin = new URL(settings.frameUrl!).origin } = {}) =>
    act(() => void window.dispatchEvent(new MessageEvent('message', { data, source: source as Window, origin })));
  return { tell, calls, onTokenReceived };
}

test('a log-in waits for a token, and takes a new one each time', async () => {
  const { tell, calls, onTokenReceived } = await drawWidget();
  const logIn = (password: string) => logInWithPassword({ email: 'ada@example.com', password });

  const refused = logIn('wrong');
  setTimeout(() => tell('{"type":"token","payload":"practice-1"}'), 50);
  expect([await refused, failures.splice(0), useTurnstileStore.getState().token]).toEqual([false, ['InvalidCredentials'], null]);
  expect([onTokenReceived.mock.calls, calls]).toEqual([
    [['practice-1']],
    [{ name: 'handleMessage', argument: { type: 'resetTurnstileToken' } }],
  ]);

  tell('{"type":"token","payload":"practice-1"}');
  expect([await logIn('Practice-1'), failures.splice(0)]).toEqual([false, ['CaptchaFailed']]);
  tell('{"type":"token","payload":"practice-2"}');
  expect(await logIn('Practice-1')).toBe(true);
});

test('only what the widget itself tells counts, and no token is reported', async () => {
  const report = jest.spyOn(console, 'error').mockImplementation(() => {});
  const { tell } = await drawWidget();
  const header = () => getTurnstileHeader();
  const forged = '{"type":"token","payload":"forged"}';
  tell(forged, { source: window as never });
  tell(forged, { origin: 'https://elsewhere.example' });
  for (const text of ['no JSON', '{"type":"token","payload":""}', '{"type":"token","payload":["secret"]}', '{"type":"error"}']) tell(text);
  expect(useTurnstileStore.getState().token).toBeNull();
  expect(report).toHaveBeenCalledTimes(4);
  expect(JSON.stringify(report.mock.calls)).not.toContain('secret');

  tell('{"type":"token","payload":"good"}');
  tell('{"type":"error","payload":"300010"}');
  expect(await header()).toEqual({ 'X-Reriva-TST-Token': 'good' });
  const config = { path: '/rest/v1/app/config' };
  await service.control('answer', { ...config, status: 500 });
  useAppConfig.invalidate({ headers: {} });
  expect(await header()).toEqual({ 'X-Reriva-TST-Token': 'good' });
  await service.control('answer', config);
  tell('{"type":"expired"}');
  expect(useTurnstileStore.getState().token).toBeNull();
});

test('a frame whose host doesn’t answer is asked for again, until it has drawn the page', () => {
  jest.useFakeTimers();
  render(<WebPage body="" frameUrl="https://frames.example" messages={z.string()} onMessage={() => {}} />);
  const getFrame = () => document.querySelector('iframe')!;
  const first = getFrame();
  act(() => jest.advanceTimersByTime(10_000));
  const second = getFrame();
  fireEvent.load(second);
  act(() => jest.advanceTimersByTime(5000));
  const third = getFrame();
  expect(new Set([first, second, third]).size).toBe(3);
  fireEvent.load(third);
  fireEvent(
    window,
    new MessageEvent('message', { data: { isDrawn: true }, source: third.contentWindow, origin: 'https://frames.example' }),
  );
  act(() => jest.advanceTimersByTime(60_000));
  expect(getFrame()).toBe(third);
  jest.useRealTimers();
});

test('a test may choose what the captcha does, but not in the public app', () => {
  jest.spyOn(console, 'info').mockImplementation(() => {});
  window.history.replaceState(null, '', '/?CAPTCHA_TEST_CONFIG=quiet');
  setAppVariant('internal');
  expect(getTurnstileTestConfigHeaders()).toEqual({ 'X-Reriva-TST-Test-Config': 'quiet' });
  setAppVariant('public');
  expect(getTurnstileTestConfigHeaders()).toEqual({});
});
