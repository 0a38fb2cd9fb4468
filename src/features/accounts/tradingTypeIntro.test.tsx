import { act, screen, waitFor } from '@testing-library/react';
import type { TradingType } from '@/core/schemas/accountKinds';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { setCustomerCountryOfResidence } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';
import { switchAccount } from '@/store/session/switchAccount';
import { pressButton, renderInApp, setUpSession } from '@/store/testing';
import { accounts } from './registerAccounts';
import { tradingTypeIntroFlyout } from './tradingTypeIntroFlyout';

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

test.each<[TradingType, string, Record<string, string>]>([
  ['CRYPTO', 'Buy crypto', { 'lose all the money': 'Continue' }],
  ['CFD', 'Start trading', { 'CFDs are risky': 'I understand', 'your own idea': 'I confirm' }],
  ['SIPP', 'Set up your pension', { 'stays in until you’re 55': 'Continue' }],
])('who has an account opens another once its risks are accepted: %s', async (tradingType, start, answers) => {
  const account = { tradingType, subSystem: 'LIVE' };
  const create = jest.spyOn(Customer.actions, 'createCustomerAccount').mockImplementation(() => {});
  useGetEligibleTradingTypesEndpoint.setData({}, { LIVE: [{ tradingType }], DEMO: [] });
  setCustomerCountryOfResidence('ES');
  renderInApp(<></>);
  await act(() => tradingTypeIntroFlyout.open({ tradingType, sourceUI: 'test' }));
  await pressButton(start);
  for (const [question, answer] of Object.entries(answers)) {
    await screen.findByText(new RegExp(question));
    expect(create).not.toHaveBeenCalledWith(account);
    await pressButton(answer);
  }
  await waitFor(() => expect(create).toHaveBeenCalledWith(account));
});
