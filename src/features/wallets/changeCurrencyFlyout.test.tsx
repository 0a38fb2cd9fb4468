import { fireEvent, screen, waitFor } from '@testing-library/react';
import { renderInApp, setUpSession } from '@/store/testing';
import { type ChangeCurrencyFlyoutProps, changeCurrencyFlyout } from './changeCurrencyFlyout';
import { wallets } from './registerWallets';

setUpSession({ features: [wallets], email: 'hana@example.com' });

const pause = () => new Promise((resolve) => setTimeout(resolve, 450));

test('a wallet or its button is picked, and the flyout goes', async () => {
  renderInApp(<></>);
  const onCurrencySelect = jest.fn();
  const onDepositPress = jest.fn();
  const props: ChangeCurrencyFlyoutProps = {
    title: 'Pay with',
    initialPotType: 'invest',
    loggingProps: { sourceUI: 'pie-invest' },
    includeLockedCash: true,
    canChangePot: false,
    allowedCurrencies: ['GBP'],
    selectedCurrencyCode: 'GBP',
    onCurrencySelect,
    walletRightButtonConfig: { type: 'deposit', onDepositPress },
    sectionsWithHiddenRightButton: ['other'],
    otherCurrenciesStrategy: 'group',
    allowedCurrenciesGroupTitle: 'Invest',
    otherCurrenciesGroupTitle: 'Others',
    otherCurrenciesGroupInfo: 'Convert them first',
  };
  await changeCurrencyFlyout.open(props);
  expect(await screen.findByText('-€85.40')).toBeTruthy();
  // Only what can be paid with can be paid in.
  fireEvent.click(screen.getByText('Deposit'));
  expect(onDepositPress.mock.calls).toEqual([['GBP']]);
  await waitFor(() => expect(screen.queryByText('Others')).toBeNull());

  await pause();
  await changeCurrencyFlyout.open({ ...props, otherCurrenciesStrategy: 'collapse' });
  fireEvent.click(await screen.findByText('Other balances'));
  fireEvent.click(screen.getByText('USD'));
  expect(onCurrencySelect.mock.calls).toEqual([['USD']]);
  await waitFor(() => expect(screen.queryByText('Other balances')).toBeNull());
});
