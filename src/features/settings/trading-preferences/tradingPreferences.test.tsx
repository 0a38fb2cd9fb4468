import { fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch } from '@/core/centralStore/centralStore';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { hintsSlice } from '@/core/ui/hints';
import { cfdTrading } from '@/features/cfd-trading/registerCfdTrading';
import { priceAlerts } from '@/features/price-alerts/registerPriceAlerts';
import { useGetCfdAccountInfo } from '@/features/trading/cfdAccountInfo';
import { trading } from '@/features/trading/registerTrading';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { settings } from '../registerSettings';
import { CfdSettingsStopOutStrategyContent } from './CfdSettingsStopOutStrategyContent';
import { SettingsTradingPreferencesScreenContent } from './SettingsTradingPreferencesScreenContent';

const session = setUpSession({ features: [trading, cfdTrading, priceAlerts, settings], email: 'bruno@example.com' });

const getState = (testID: string) => screen.getByTestId(testID).getAttribute('aria-checked');

test('a CFD account keeps what the service has taken, and goes back where it was refused', async () => {
  const { unmount } = renderInApp(<SettingsTradingPreferencesScreenContent />);
  await screen.findByTestId('cfd-stop-out-strategy-item-HIGHEST_MARGIN_FIRST');
  expect(screen.queryByTestId('reset-hints')).toBeNull();
  expect(getState('positions-rollover')).toBe('true');

  const path = '/rest/trading/v1/preferences/automatic-futures-rollover';
  await session.service.control('answer', { path, status: 409, body: { code: 'Refused' } });
  await press('positions-rollover');
  fireEvent.click(await screen.findByText('OK'));
  expect(getState('positions-rollover')).toBe('true');
  await session.service.control('answer', { path });
  await press('positions-rollover');
  await waitFor(() => expect(getState('positions-rollover')).toBe('false'));
  unmount();

  const strategies = renderInApp(<CfdSettingsStopOutStrategyContent />);
  await screen.findByText('Worst result first');
  await press('stop-out-strategy-LOWEST_RESULT_FIRST');
  await waitFor(() => expect(getState('stop-out-strategy-LOWEST_RESULT_FIRST')).toBe('true'));
  strategies.unmount();
  renderInApp(<SettingsTradingPreferencesScreenContent />);
  expect(await screen.findByTestId('cfd-stop-out-strategy-item-LOWEST_RESULT_FIRST')).toBeTruthy();
});

test.each([
  ['a switch', SettingsTradingPreferencesScreenContent, '/rest/trading/v1/preferences', ['positions-rollover', 'positions-rollover']],
  [
    'a selection',
    CfdSettingsStopOutStrategyContent,
    '/rest/v1/cfd-trading/preferences',
    ['stop-out-strategy-HIGHEST_MARGIN_FIRST', 'stop-out-strategy-LOWEST_RESULT_FIRST'],
  ],
])('%s that is pressed again before the service has it ends where it was pressed last', async (_, Screen, path, [first, last]) => {
  renderInApp(<Screen />);
  await screen.findByTestId(last!);
  const before = await useGetCfdAccountInfo.endpoint.execute({});
  const state = getState(last!);
  await session.service.control('delay', { path, ms: 1000 });
  await press(first!);
  await press(last!);
  await session.service.control('delay', { path, ms: 0 });
  await waitFor(async () => expect(await useGetCfdAccountInfo.endpoint.execute({})).toEqual(before));
  expect(getState(last!)).toBe(state);
});

test('an invest account brings hints back, and has what is on its charts', async () => {
  await session.logIn('ada@example.com');
  dispatch(hintsSlice.actions.hideHint({ category: 'pie', id: 'rebalance' }));
  renderInApp(<SettingsTradingPreferencesScreenContent />);
  expect(await screen.findByText('1 hint is hidden')).toBeTruthy();
  expect(screen.queryByTestId('positions-rollover')).toBeNull();
  await press('reset-hints');
  fireEvent.click(await screen.findByText('Confirm'));
  await waitFor(() => expect(screen.queryByText('1 hint is hidden')).toBeNull());

  await press('show-positions-on-chart');
  expect(appLocalStorage.get('shouldShowPositionsOnChart')).toBe(false);
  await press('extended-market-hours-prices-toggle');
  await waitFor(() => expect(getState('extended-market-hours-prices-toggle')).toBe('false'));
});

test('an account without price alerts isn’t told that something couldn’t be loaded', async () => {
  await session.logIn('theo@example.com');
  renderInApp(<SettingsTradingPreferencesScreenContent />);
  await screen.findByTestId('show-positions-on-chart');
  await expect(screen.findByText('Try again', {}, { timeout: 500 })).rejects.toThrow('Unable to find');
});
