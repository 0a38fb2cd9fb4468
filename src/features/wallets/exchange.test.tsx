import { fireEvent, screen, waitFor } from '@testing-library/react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { renderInApp, setUpSession } from '@/store/testing';
import { buildGetExchangeFundsConvertedAmountPayload } from './exchangeEndpoints';
import { exchangeFundsScreen } from './exchangeFundsScreen';
import { chooseCurrencies } from './exchangeInputs';
import { wallets } from './registerWallets';
import { getWalletsByCurrency } from './walletsSlice';

const session = setUpSession({ features: [wallets], email: 'hana@example.com' });

/** Two presses of one button count as one when they follow sooner than anybody means them. */
const pause = () => new Promise((resolve) => setTimeout(resolve, 450));
const getBalance = (code: string) => getReduxState(getWalletsByCurrency)[code]!.investPot;
const type = (side: 'from' | 'to', value: string) => fireEvent.change(screen.getByTestId(`exchange-${side}-amount`), { target: { value } });
const convert = () => fireEvent.click(screen.getByTestId('exchange-funds-button'));

async function open(params: Partial<Parameters<typeof exchangeFundsScreen.open>[0]> = {}) {
  renderInApp(<></>);
  closeAllAlerts();
  exchangeFundsScreen.closeAllModals();
  await waitFor(() => expect(screen.queryByTestId(/^screen-exchange/)).toBeNull());
  await exchangeFundsScreen.open({ sourceUI: 'test', potType: 'invest', ...params });
  await screen.findByTestId('exchange-from-amount');
}

test('a customer sees both amounts and the fee, presses twice, and converts once', async () => {
  await open({ currencyCode: 'USD' });
  const before = getBalance('USD');
  type('from', '100');
  // 100 - 0.15, at 1.17 / 1.29
  expect(await screen.findByText('You sell $100.00, fee included, and get €90.56.')).toBeTruthy();
  expect(screen.getByText('$0.15')).toBeTruthy();
  await session.service.control('delay', { path: '/rest/v2/payments/currencies/exchange', ms: 700 });
  convert();
  await pause();
  convert();
  expect(await screen.findByText('You have converted $100.00 to €90.56.')).toBeTruthy();
  await session.service.control('delay', { path: '/rest/v2/payments/currencies/exchange', ms: 0 });
  await waitFor(() => expect([getBalance('USD'), getBalance('EUR')]).toEqual([before - 100, 5.16]));
});

test('what is wanted is what arrives', async () => {
  await open({ currencyCode: 'EUR', toAmount: 50 });
  const before = [getBalance('GBP'), getBalance('EUR')] as const;
  expect(await screen.findByText('You sell £42.80, fee included, and get €50.00.')).toBeTruthy();
  convert();
  expect(await screen.findByText('You have converted £42.80 to €50.00.')).toBeTruthy();
  await waitFor(() => expect(getBalance('EUR')).toBeCloseTo(before[1] + 50));
  expect(getBalance('GBP')).toBeCloseTo(before[0] - 42.8);
});

test('without an answer the balances tell that it was converted', async () => {
  await open({ currencyCode: 'GBP' });
  type('from', '13.13');
  await screen.findByText(/^You sell £13.13/);
  convert();
  expect(await screen.findByText(/^You have converted £13.13/)).toBeTruthy();
});

test('when they tell nothing, nobody says that it failed, and the next press sends nothing', async () => {
  await open({ currencyCode: 'GBP' });
  const before = getBalance('GBP');
  type('from', '20');
  await screen.findByText(/^You sell £20.00/);
  await session.service.control('answer', { path: '/rest/v2/payments/currencies/exchange', status: 504 });
  convert();
  expect(await screen.findByText('It may have gone through all the same. Please check before you try again.')).toBeTruthy();
  await session.service.control('answer', { path: '/rest/v2/payments/currencies/exchange' });
  fireEvent.click(screen.getByText('OK'));
  await pause();
  convert();
  await pause();
  expect(getBalance('GBP')).toBe(before);
});

test.each([
  ['0.5', 'Convert at least £1.00'],
  ['9000000', /^You can sell up to £/],
])('%s pounds are not converted', async (amount, reason) => {
  await open({ currencyCode: 'GBP' });
  const before = getBalance('GBP');
  type('from', amount);
  await waitFor(() => expect((screen.getByTestId('exchange-to-amount') as HTMLInputElement).value).toMatch(/[1-9]/));
  await pause();
  convert();
  expect(await screen.findByText(reason)).toBeTruthy();
  expect(getBalance('GBP')).toBe(before);
});

const pots = (investPot: number) => ({ currencyCode: '', primary: false, investPot, spendingPot: 0 });
const held = { currencies: ['EUR', 'GBP', 'USD'], wallets: { EUR: pots(-5), GBP: pots(80), USD: pots(20) } };

test.each([
  [{}, 'GBP', 'EUR'],
  [{ currencyCode: 'USD' }, 'USD', 'EUR'],
  [{ currencyCode: 'GBP', isCurrencyCodeToCurrency: true }, 'USD', 'GBP'],
  [{ currencyCode: 'EUR', toAmount: 50 }, 'GBP', 'EUR'],
])('whoever comes with %j converts from %s to %s', (params, fromCurrency, toCurrency) =>
  expect(chooseCurrencies(held, { potType: 'invest', ...params })).toEqual({ fromCurrency, toCurrency }),
);

test('a quote is for the amount that was typed, and for none without currencies', () => {
  expect(buildGetExchangeFundsConvertedAmountPayload('GBP', 'EUR', 100, 'to')).toEqual({
    body: { fromCurrency: 'GBP', toCurrency: 'EUR', toAmount: 100 },
  });
  expect(buildGetExchangeFundsConvertedAmountPayload('GBP', undefined, 100, 'from')).toBeNull();
});
