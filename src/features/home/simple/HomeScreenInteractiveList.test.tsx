import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { disconnectWebSocket } from '@/core/socket/connection';
import { instruments } from '@/features/instruments/registerInstruments';
import { notifications } from '@/features/notifications/registerNotifications';
import { portfolio } from '@/features/portfolio/registerPortfolio';
import { wallets } from '@/features/wallets/registerWallets';
import { watchlists } from '@/features/watchlists/registerWatchlists';
import { getAccountCash, useCashStore } from '@/store/account/cash';
import { renderInApp, setUpSession } from '@/store/testing';
import { home } from '../registerHome';
import { HomeScreenInteractiveList } from './HomeScreenInteractiveList';

const session = setUpSession({ features: [instruments, notifications, portfolio, wallets, watchlists, home] });

const readCents = (testID: string) => Math.round(Number(screen.getByTestId(testID).textContent.replace(/[^\d.-]/g, '')) * 100);

test.each([
  ['ada@example.com', ['investments-tile-widget', 'cash-tile', 'in-orders-tile']],
  ['cleo@example.com', ['investments-tile-widget', 'cash-tile', 'in-orders-tile']],
  ['bruno@example.com', ['free-funds-tile', 'margin-tile']],
])('what the account of %s is worth is the sum of what stands below it, to the penny', async (email, tiles) => {
  await act(() => session.logIn(email));
  const { unmount } = renderInApp(<HomeScreenInteractiveList />);
  await waitFor(() => tiles.forEach((tile) => expect(screen.getByTestId(tile).textContent).toMatch(/£[\d,]+\.\d\d/)));
  await waitFor(() => expect(readCents('account-value')).toBe(tiles.reduce((sum, tile) => sum + readCents(tile), 0)));
  unmount();
});

test('while figures load there is a placeholder, never a nought', async () => {
  await session.service.control('delay', { path: '/live/rest/trading', ms: 1500 });
  await act(() => session.logIn('edgar@example.com'));
  renderInApp(<HomeScreenInteractiveList />);
  expect(screen.queryByTestId('account-value')).toBeNull();
  expect(screen.queryByText('£0.00')).toBeNull();
  expect(await screen.findByTestId('account-value')).toBeTruthy();
  await session.service.control('delay', { path: '/live/rest/trading', ms: 0 });
});

test('an account whose figures can’t be loaded isn’t called healthy', async () => {
  const path = '/rest/trading/v1/cfd/accounts/summary';
  await session.service.control('answer', { path, status: 500, body: {} });
  await act(() => session.logIn('bruno@example.com'));
  renderInApp(<HomeScreenInteractiveList />);
  const readTile = () => screen.getByTestId('margin-health-tile').textContent;
  await waitFor(() => expect(readTile()).toContain('Try again'));
  expect(readTile()).not.toContain('Healthy');
  await session.service.control('answer', { path });
  await waitFor(() => expect(readTile()).toContain('Healthy'), { timeout: 60_000 });
});

test('a figure that the service leaves out is a dash, neither healthy nor £0.00', async () => {
  await act(() => session.logIn('bruno@example.com'));
  const { unmount } = renderInApp(<HomeScreenInteractiveList />);
  const readTile = () => screen.getByTestId('margin-health-tile').textContent;
  await waitFor(() => expect(readTile()).toContain('Healthy'));
  disconnectWebSocket();
  act(() => useCashStore.setState({ cash: { ...getAccountCash()!, indicator: null } }));
  expect(readTile()).toMatch(/-$/);
  // Once all positions were closed at a loss.
  const set = (total: number) => act(() => useCashStore.setState({ cash: { ...getAccountCash()!, indicator: 100, margin: 0, total } }));
  set(100);
  expect(readTile()).toContain('Healthy');
  set(-5827);
  expect(readTile()).toMatch(/-$/);
  unmount();

  const amounts = { ISA: 5000 };
  const body = { replaceable: amounts, totalAccountRemaining: {}, limit: amounts, used: amounts, totalIsaRemaining: 5000 };
  await session.service.control('answer', { path: '/rest/v1/isa-allowance', status: 200, body });
  await act(() => session.logIn('sara@example.com'));
  renderInApp(<HomeScreenInteractiveList />);
  await waitFor(() => expect(screen.getByTestId('isa-allowance-tile-widget').textContent).toMatch(/-$/));
  await session.service.control('answer', { path: '/rest/v1/isa-allowance' });
});

test('an ISA’s cash leads to what can be done with it', async () => {
  await act(() => session.logIn('sara@example.com'));
  renderInApp(<HomeScreenInteractiveList />);
  await waitFor(() => expect(screen.getByTestId('cash-tile').textContent).toMatch(/£[\d,]+\.\d\d/));
  fireEvent.click(screen.getByTestId('cash-tile'));
  expect(await screen.findByTestId('wallet-balance')).toBeTruthy();
});

test('money to spend stands beside the cash, also before the service tells of a card', async () => {
  const path = '/rest/cards';
  await session.service.control('delay', { path, ms: 30_000 });
  await act(() => session.logIn('bea@example.com'));
  const { unmount } = renderInApp(<HomeScreenInteractiveList />);
  await waitFor(() => expect(screen.getByTestId('cash-tile').textContent).toMatch(/£[\d,]+\.\d\d/));
  expect(readCents('card-tile')).toBeGreaterThan(0);
  await session.service.control('delay', { path, ms: 0 });
  unmount();
});

test('the percentage of a day’s result moves with its amount, before the service has worked out another', async () => {
  await act(() => session.logIn('ada@example.com'));
  const { unmount } = renderInApp(<HomeScreenInteractiveList />);
  const readRate = () => Number(/([\d.]+)%/.exec(screen.getByTestId('day-result').textContent)?.[1]);
  await waitFor(() => expect(readRate()).toBeLessThan(8));
  disconnectWebSocket();
  await session.service.control('delay', { path: 'value-chart', ms: 30_000 });
  const cash = getAccountCash()!;
  const gain = cash.total / 5;
  act(() => useCashStore.setState({ cash: { ...cash, ppl: cash.ppl + gain, total: cash.total + gain } }));
  expect(readRate()).toBeGreaterThan(8);
  await session.service.control('delay', { path: 'value-chart', ms: 0 });
  unmount();
});
