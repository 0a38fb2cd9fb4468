import { act, screen } from '@testing-library/react';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';
import { switchAccount } from '@/store/session/switchAccount';
import { renderInApp, setUpSession } from '@/store/testing';
import { accounts } from './registerAccounts';

const session = setUpSession({ features: [accounts], email: 'dora@example.com' });

test('an account is introduced once it is known whether it can be opened', async () => {
  renderInApp(<></>);
  const offers = { path: '/rest/v6/trading-types' };
  const practise = () => switchAccount({ type: 'by-trading-type', tradingType: 'EQUITY', subSystem: 'DEMO', sourceUI: 'account-progress' });
  await session.service.control('answer', { ...offers, status: 500 });
  await practise();
  await screen.findByTestId('modal-alert', {}, { timeout: 60_000 });
  expect(screen.queryByText(/Invest in shares/)).toBeNull();
  act(closeAllAlerts);
  await session.service.control('answer', offers);
  await practise();
  await screen.findByText('Try it with practice money');
  act(() => useGetEligibleTradingTypesEndpoint.setData({}, { LIVE: [], DEMO: [] }));
  await screen.findByText('You can’t open this account at the moment.');
});
