import { fireEvent, screen, waitFor } from '@testing-library/react';
import { translate } from '@/core/l10n/translate';
import { renderInApp, setUpSession } from '@/store/testing';
import { noteForAccount } from './cardsLocalStorage';
import { type ChangeCurrencyFlyoutProps, changeCurrencyFlyout } from './changeCurrencyFlyout';
import { useGetAccountHasEverHadCard } from './hadCard';
import { wallets } from './registerWallets';

const session = setUpSession({ features: [wallets], email: 'hana@example.com' });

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

test('whoever has had a card finds both pots, also while nobody can say so', async () => {
  await session.service.control('answer', { path: '/rest/cards/v1/accounts/has-cards', status: 500, body: {} });
  useGetAccountHasEverHadCard.reset({});
  noteForAccount('hasEverHadCardByAccountId', true);
  renderInApp(<></>);
  const pot = { allowedCurrencies: [], otherCurrenciesStrategy: 'hide', tabBarMarginBottom: 20 } as const;
  await changeCurrencyFlyout.open({
    initialPotType: 'invest',
    loggingProps: { sourceUI: 'withdraw' },
    includeLockedCash: false,
    canChangePot: true,
    investPotCurrencyWalletsProps: pot,
    spendingPotCurrencyWalletsProps: pot,
  });
  fireEvent.click(await screen.findByTestId('pot-tile-spending'));
  expect(await screen.findByText(translate('spending-pots.currency-selector.withdraw.description'))).toBeTruthy();
});
