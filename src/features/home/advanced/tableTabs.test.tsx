/*
 * Tests the tab strip and the tables behind it in a CFD account: falling back from a tab the
 * account lacks, recovering from a failed load, and showing and sorting amounts. The service's
 * answers and the stores are set first, and the components are then read as the customer would see
 * them.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { sortItems } from '@/core/ui/table/columnSorting';
import type { CoreTableColumn } from '@/core/ui/table/tableColumns';
import { useTablesStore } from '@/core/ui/table/tablesStore';
import { useCreateCfdLimitStopValueOrder } from '@/features/trading/cfdOrderEndpoints';
import { fetchAccountTradingData, useAccountTradingDataStore } from '@/store/account/accountTradingData';
import { getPositions, setPositions } from '@/store/account/positions';
import { renderInApp, setUpSession } from '@/store/testing';
import { HomeAdvancedModeCfdOpenPositionsTable } from '../tables/HomeAdvancedModeCfdOpenPositionsTable';
import { HomeAdvancedModePendingOrdersTable } from '../tables/HomeAdvancedModePendingOrdersTable';
import { useHomeAdvancedModeTableTabsStore } from '../tables/homeAdvancedModeTableTabs';
import { HomeAdvancedModeTableTabsContainer } from './HomeAdvancedModeTableFooter';

const session = setUpSession({ email: 'bruno@example.com' });

test('a table that was chosen in another account, and that this one hasn’t, gives way to the positions', () => {
  // Set before rendering, as a choice left over from elsewhere would be. The hidden pies button
  // then corrects the store in its effect.
  useHomeAdvancedModeTableTabsStore.setState({ selectedTab: 'pies' });
  renderInApp(<HomeAdvancedModeTableTabsContainer />);
  expect(screen.queryByTestId('home-table-tab-pies')).toBeNull();
  expect(useHomeAdvancedModeTableTabsStore.getState().selectedTab).toBe('open-positions');
  // getByRole throws unless exactly one tab is selected, so this also rules out two or none.
  expect(screen.getByRole('tab', { selected: true }).dataset.testid).toBe('home-table-tab-open-positions');
});

test('orders that couldn’t be loaded are asked for again, not said to be none', async () => {
  const path = '/rest/trading/v1/cfd/accounts/summary';
  await session.service.control('answer', { path, status: 500 });
  // Puts the data back to the state before a first load, so that the failure isn't taken for a
  // refresh of orders already there.
  act(() => useAccountTradingDataStore.setState({ dataInitialStatus: 'not-fetched' }));
  await act(() => fetchAccountTradingData());
  renderInApp(<HomeAdvancedModePendingOrdersTable />);
  const retry = await screen.findByRole('button', { name: 'Try again' });
  expect(screen.queryByText('No pending orders')).toBeNull();
  // The same path without a status lifts the failure, so the retry gets a proper answer.
  await session.service.control('answer', { path });
  fireEvent.click(retry);
  expect(await screen.findByTestId('cancel-all-orders')).toBeTruthy();
});

test('an order for money says how much, and which way', async () => {
  // The order is given as money, not as a quantity. Its sign is the direction: -250 sells, and the
  // minus has to show in the table.
  await useCreateCfdLimitStopValueOrder.execute({ body: { ticker: 'SILVER', value: -250, targetPrice: 40 } });
  renderInApp(<HomeAdvancedModePendingOrdersTable />);
  expect(await screen.findByText('-£250.00')).toBeTruthy();
});

test('positions are sorted by what each instrument has come to altogether', async () => {
  renderInApp(<HomeAdvancedModeCfdOpenPositionsTable />);
  // The columns are read from the tables' store below, so the table must have rendered its header
  // by then.
  await screen.findByTestId('table-header-result');
  // One real position serves as the pattern. The copies differ from it in instrument, result and
  // id.
  const [position] = getPositions({ sorted: false });
  // GOLD comes to 80 - 10 = 70 and SILVER to 45, so SILVER goes first in ascending order, and
  // GOLD's own two follow from -10 to 80. Sorted by single results, SILVER would stand between
  // them.
  const results = { GOLD: [80, -10], SILVER: [45] };
  const positions = Object.entries(results).flatMap(([code, ppls]) =>
    ppls.map((ppl) => ({ ...position!, code, ppl, positionId: `${code} ${ppl}` })),
  );
  act(() => setPositions(positions));
  const [columns] = Object.values(useTablesStore.getState().columnsByTableIdByColumnId);
  const ids = positions.map(({ positionId }) => positionId);
  expect(sortItems(ids, columns!.result as CoreTableColumn<string>, 'ascending')).toEqual(['SILVER 45', 'GOLD -10', 'GOLD 80']);
});
