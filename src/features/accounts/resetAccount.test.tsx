import { fireEvent, screen, waitFor } from '@testing-library/react';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { getAccountCash } from '@/store/account/cash';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { switchAccount } from '@/store/session/switchAccount';
import { renderInApp, setUpSession } from '@/store/testing';
import { accounts } from './registerAccounts';
import { resetAccountScreen } from './resetAccountScreen';

setUpSession({ features: [accounts] });

test('a practice account starts anew with what was chosen; with real money there is nothing to open', async () => {
  renderInApp(<></>);
  expect((await resetAccountScreen.open({}, { strategy: 'modal' })).ok).toBe(false);
  const real = getAccountCash()?.netDeposit;

  await switchAccount({ type: 'by-trading-type', tradingType: 'EQUITY', subSystem: 'DEMO', sourceUI: 'more' });
  await resetAccountScreen.open({}, { strategy: 'modal' });
  // A tenth of the most, in the account's currency.
  await screen.findByText('Start anew with £10,000');
  fireEvent.click(screen.getByTestId('reset-account-currency'));
  fireEvent.click(await screen.findByText('EUR - Euro'));
  await screen.findByText('Start anew with €10,000');

  const type = (value: string) => {
    const input = screen.getByTestId('reset-account-amount');
    fireEvent.focus(input);
    fireEvent.change(input, { target: { value } });
    fireEvent.blur(input);
  };
  type('50');
  await screen.findByText('You need to enter at least €100.');
  fireEvent.click(screen.getByText('Start anew with €50'));
  await waitFor(() => expect(screen.getAllByText('You need to enter at least €100.')).toHaveLength(2));
  closeAllAlerts();
  // A key that follows an alert so soon is meant for that.
  await new Promise((resolve) => setTimeout(resolve, 1000));
  // The same currency once more puts the usual amount back.
  fireEvent.click(screen.getByTestId('reset-account-currency'));
  const [, inList] = await waitFor(() => {
    const found = screen.getAllByText('EUR - Euro');
    expect(found).toHaveLength(2);
    return found;
  });
  fireEvent.click(inList!);
  await screen.findByText('Start anew with €10,000');
  type('100');
  await new Promise((resolve) => setTimeout(resolve, 450));
  fireEvent.click(await screen.findByText('Start anew with €100'));
  await waitFor(() => expect([getAccountCash()?.netDeposit, getAccountCurrencyCode()]).toEqual([100, 'EUR']));

  await switchAccount({ type: 'by-trading-type', tradingType: 'EQUITY', subSystem: 'LIVE', sourceUI: 'more' });
  await waitFor(() => expect([getAccountCash()?.netDeposit, getAccountCurrencyCode()]).toEqual([real, 'GBP']));
});
