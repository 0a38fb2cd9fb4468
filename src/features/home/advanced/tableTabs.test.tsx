import { screen } from '@testing-library/react';
import { renderInApp, setUpSession } from '@/store/testing';
import { useHomeAdvancedModeTableTabsStore } from '../homeAdvancedModeTableTabs';
import { HomeAdvancedModeTableTabsContainer } from './HomeAdvancedModeTableFooter';

setUpSession({ email: 'bruno@example.com' });

test('a table that was chosen in another account, and that this one hasn’t, gives way to the positions', () => {
  useHomeAdvancedModeTableTabsStore.setState({ selectedTab: 'pies' });
  renderInApp(<HomeAdvancedModeTableTabsContainer />);
  expect(screen.queryByTestId('home-table-tab-pies')).toBeNull();
  expect(useHomeAdvancedModeTableTabsStore.getState().selectedTab).toBe('open-positions');
  expect(screen.getByRole('tab', { selected: true }).dataset.testid).toBe('home-table-tab-open-positions');
});
