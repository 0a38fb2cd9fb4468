import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { instruments } from '@/features/instruments/registerInstruments';
import { notifications } from '@/features/notifications/registerNotifications';
import { portfolio } from '@/features/portfolio/registerPortfolio';
import { wallets } from '@/features/wallets/registerWallets';
import { watchlists } from '@/features/watchlists/registerWatchlists';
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

test('an ISA’s cash leads to what can be done with it', async () => {
  await act(() => session.logIn('sara@example.com'));
  renderInApp(<HomeScreenInteractiveList />);
  await waitFor(() => expect(screen.getByTestId('cash-tile').textContent).toMatch(/£[\d,]+\.\d\d/));
  fireEvent.click(screen.getByTestId('cash-tile'));
  expect(await screen.findByTestId('wallet-balance')).toBeTruthy();
});
