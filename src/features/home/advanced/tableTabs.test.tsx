import { act, fireEvent, screen } from '@testing-library/react';
import { useCreateCfdLimitStopValueOrder } from '@/features/trading/cfdOrderEndpoints';
import { fetchAccountTradingData, useAccountTradingDataStore } from '@/store/account/accountTradingData';
import { renderInApp, setUpSession } from '@/store/testing';
import { HomeAdvancedModePendingOrdersTable } from '../tables/HomeAdvancedModePendingOrdersTable';
import { useHomeAdvancedModeTableTabsStore } from '../tables/homeAdvancedModeTableTabs';
import { HomeAdvancedModeTableTabsContainer } from './HomeAdvancedModeTableFooter';

const session = setUpSession({ email: 'bruno@example.com' });

test('a table that was chosen in another account, and that this one hasn’t, gives way to the positions', () => {
  useHomeAdvancedModeTableTabsStore.setState({ selectedTab: 'pies' });
  renderInApp(<HomeAdvancedModeTableTabsContainer />);
  expect(screen.queryByTestId('home-table-tab-pies')).toBeNull();
  expect(useHomeAdvancedModeTableTabsStore.getState().selectedTab).toBe('open-positions');
  expect(screen.getByRole('tab', { selected: true }).dataset.testid).toBe('home-table-tab-open-positions');
});

test('orders that couldn’t be loaded are asked for again, not said to be none', async () => {
  const path = '/rest/trading/v1/cfd/accounts/summary';
  await session.service.control('answer', { path, status: 500 });
  act(() => useAccountTradingDataStore.setState({ dataInitialStatus: 'not-fetched' }));
  await act(() => fetchAccountTradingData());
  renderInApp(<HomeAdvancedModePendingOrdersTable />);
  const retry = await screen.findByRole('button', { name: 'Try again' });
  expect(screen.queryByText('No pending orders')).toBeNull();
  await session.service.control('answer', { path });
  fireEvent.click(retry);
  expect(await screen.findByTestId('cancel-all-orders')).toBeTruthy();
});

test('an order for money says how much, and which way', async () => {
  await useCreateCfdLimitStopValueOrder.execute({ body: { ticker: 'SILVER', value: -250, targetPrice: 40 } });
  renderInApp(<HomeAdvancedModePendingOrdersTable />);
  expect(await screen.findByText('-£250.00')).toBeTruthy();
});
