/*
 * Follows an address from the two opening functions to a faked window.open, whose return value
 * decides how the attempt ends: a window counts as opened, null as held back, a throw as failed.
 * The reactions and the error reporter are handed in through setters and stay in place for later
 * tests, so a test has to set the ones it relies on.
 */
import { Linking } from 'react-native';
import { openUrlInApp, openUrlInBrowser, registerUrlHandler, setHeldBackReaction, setWithoutAppReaction } from './openUrl';
import { setErrorReporter } from './reportError';

const open = jest.spyOn(window, 'open').mockReturnValue(window);
// Clears the recorded calls but keeps the return value, so that pages go on opening by default.
beforeEach(() => void open.mockClear());

// Covers a missing scheme, spaces around the address and the app's own scheme.
test.each([
  ['a.example/b', 'https://a.example/b'],
  [' mailto:a@b.example ', 'mailto:a@b.example'],
  ['zelvio://pie', 'zelvio://pie'],
])('%j opens %s', async (address, opened) => {
  await expect(openUrlInBrowser(address)).resolves.toBe(true);
  expect(open.mock.calls[0]?.[0]).toBe(opened);
});

// The scheme isn't on the list, so open throws within its own try block, reports that and answers
// false before a handler or a tab is asked.
test.each(['javascript:alert(1)', 'file:///etc/passwd', 'intent://a#Intent;end'])('%s opens nowhere, and is reported', async (address) => {
  const report = jest.fn();
  setErrorReporter(report);
  await expect(openUrlInBrowser(address)).resolves.toBe(false);
  await expect(openUrlInApp(address)).resolves.toBe(false);
  expect(open).not.toHaveBeenCalled();
  // One report for each of the two functions.
  expect(report).toHaveBeenCalledTimes(2);
});

test.each([openUrlInBrowser, openUrlInApp])('no page gets hold of the window that opened it', async (openUrl) => {
  // Stands for the new tab, its opener set as a browser would do it, so that the test can see it
  // being cleared.
  const tab = { opener: window } as unknown as Window;
  open.mockReturnValueOnce(tab);
  await expect(openUrl('https://a.example')).resolves.toBe(true);
  expect(tab.opener).toBeNull();
});

test('the app deals with its own links itself', async () => {
  // Handlers come before the browser, and the first that answers true ends the search.
  const unregister = registerUrlHandler((url) => url.startsWith('zelvio:'));
  await openUrlInBrowser('zelvio://pie');
  expect(open).not.toHaveBeenCalled();
  // Without this the handler would also take the app's links in later tests.
  unregister();
  await openUrlInBrowser('zelvio://pie');
  expect(open).toHaveBeenCalledTimes(1);
});

test('a page that the browser holds back, since its press was too long ago, opens with another press', async () => {
  // Plays a customer who presses at once. The first attempt gets null, the second gets the window,
  // which makes two calls and the answer true.
  setHeldBackReaction((attempt) => attempt());
  open.mockReturnValueOnce(null);
  await expect(openUrlInBrowser('a.example')).resolves.toBe(true);
  expect(open).toHaveBeenCalledTimes(2);
  // Who cancels hears of no failure.
  setHeldBackReaction(async () => undefined);
  open.mockReturnValueOnce(null);
  // Undefined is passed on as it is, apart from false, which stands for a failure.
  await expect(openUrlInBrowser('a.example')).resolves.toBeUndefined();
});

test('who has no app for an address is told which one it is', async () => {
  setErrorReporter(() => {});
  const tell = jest.fn();
  setWithoutAppReaction(tell);
  // Both ways out fail, through Linking and through the window, so each address ends in the catch
  // block.
  jest.spyOn(Linking, 'openURL').mockRejectedValue(new Error('No Activity found'));
  open.mockImplementation(() => {
    throw new Error('No browser');
  });
  for (const url of ['mailto:a%2Bb@c.example?subject=Hello', 'tel:+44123', 'https://a.example']) await openUrlInBrowser(url);
  // The contact is what stands between the scheme and the question mark, decoded, so "a%2Bb" reads
  // "a+b". The web address has no contact and tells nothing, hence two calls for three addresses.
  expect(tell.mock.calls).toEqual([['a+b@c.example'], ['+44123']]);
});
