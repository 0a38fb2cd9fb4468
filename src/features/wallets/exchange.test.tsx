import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { suspendWebSocket } from '@/core/socket/connection';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { switchAccount } from '@/store/session/switchAccount';
import { holdAnswer, renderInApp, setUpSession } from '@/store/testing';
import { buildGetExchangeFundsConvertedAmountPayload, useExchangeFunds, useGetExchangeFundsLimits } from './exchangeEndpoints';
import { exchangeFundsScreen } from './exchangeFundsScreen';
import { chooseCurrencies } from './exchangeInputs';
import { wallets } from './registerWallets';
import { getWalletsByCurrency, walletsSlice } from './walletsSlice';

const session = setUpSession({ features: [wallets], email: 'hana@example.com' });

/** Two presses of one button count as one when they follow sooner than anybody means them. */
const pause = () => new Promise((resolve) => setTimeout(resolve, 450));
const exchange = '/rest/v2/payments/currencies/exchange';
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

// First, since whoever has opened the page is told of the wallets for a while.
test('without wallets the customer can ask for them again', async () => {
  const path = '/rest/trading/v1/account/wallets';
  renderInApp(<></>);
  closeAllAlerts();
  exchangeFundsScreen.closeAllModals();
  await session.service.control('answer', { path, status: 500, body: {} });
  dispatch(walletsSlice.actions.resetState());
  await exchangeFundsScreen.open({ sourceUI: 'test', potType: 'invest' });
  expect(await screen.findByText('We couldn’t load your currencies.')).toBeTruthy();
  await session.service.control('answer', { path });
  await pause();
  fireEvent.click(screen.getByText('Try again'));
  expect(await screen.findByTestId('exchange-from-amount')).toBeTruthy();
});

test('a customer sees both amounts and the fee, presses twice, and converts once', async () => {
  await open({ currencyCode: 'USD' });
  const before = getBalance('USD');
  type('from', '100');
  // 100 - 0.15, at 1.17 / 1.29
  expect(await screen.findByText('You sell $100.00, fee included, and get €90.56.')).toBeTruthy();
  expect(screen.getByText('$0.15')).toBeTruthy();
  const answer = holdAnswer(exchange);
  convert();
  await answer.isHeld();
  await pause();
  convert();
  answer.letThrough();
  expect(await screen.findByText('You have converted $100.00 to €90.56.')).toBeTruthy();
  await waitFor(() => expect([getBalance('USD'), getBalance('EUR')]).toEqual([before - 100, 5.16]));
});

test('what is being converted can’t be changed, nor is it too much once the cash has gone', async () => {
  await open({ currencyCode: 'USD' });
  type('from', '30');
  await screen.findByText(/^You sell \$30.00/);
  const answer = holdAnswer(exchange);
  convert();
  await answer.isHeld();
  type('from', '50');
  type('to', '50');
  const wallet = getReduxState(getWalletsByCurrency)['USD']!;
  act(() => void dispatch(walletsSlice.actions.setWallets({ USD: { ...wallet, investPot: 0 } })));
  expect(screen.getByText(/^You sell \$30.00/)).toBeTruthy();
  expect(screen.getByTestId('exchange-funds-button').textContent).toBe('Convert $30.00');
  answer.letThrough();
  expect(await screen.findByText(/^You have converted \$30.00/)).toBeTruthy();
});

test('what is said to have come of it is what was booked, wherever the rate was when it was quoted', async () => {
  await open({ currencyCode: 'EUR', isCurrencyCodeToCurrency: true });
  const path = '/rest/v1/payments/currencies/fx-rates';
  await session.service.control('answer', { path, status: 200, body: { value: 11.32, fee: 0.02, feeInEur: 0.02, rate: 1.134 } });
  type('from', '10');
  await screen.findByText('You sell £10.00, fee included, and get €11.32.');
  convert();
  expect(await screen.findByText('You have converted £10.00 to €11.67.')).toBeTruthy();
  await session.service.control('answer', { path });
});

test('who has gone to another account meanwhile sees no page of the one before, and is told all the same', async () => {
  await open({ currencyCode: 'EUR', isCurrencyCodeToCurrency: true });
  type('from', '10');
  await screen.findByText(/^You sell £10.00/);
  const answer = holdAnswer(exchange);
  convert();
  await answer.isHeld();
  await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId: 802, sourceUI: 'more' });
  answer.letThrough();
  expect(await screen.findByText(/^Conversion of £10.00 to EUR \(/)).toBeTruthy();
  expect(screen.queryByTestId('screen-exchangeFundsSuccess')).toBeNull();
  await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId: 801, sourceUI: 'more' });
});

test('a currency that the service doesn’t convert is named before anybody presses', async () => {
  const path = '/rest/v1/payments/currencies/exchange/limits';
  useGetExchangeFundsLimits.reset();
  await session.service.control('answer', { path, status: 200, body: [{ currencyCode: 'GBP', minValueSell: 1 }] });
  await open({ currencyCode: 'GBP' });
  expect(await screen.findByText(/^(EUR|USD) can’t be converted at the moment\.$/)).toBeTruthy();
  await session.service.control('answer', { path });
  useGetExchangeFundsLimits.reset();
});

test('no press is lost while the limits are on their way', async () => {
  const path = '/rest/v1/payments/currencies/exchange/limits';
  useGetExchangeFundsLimits.reset();
  await session.service.control('delay', { path, ms: 3500 });
  await open({ currencyCode: 'GBP' });
  type('from', '10');
  await screen.findByText(/^You sell £10.00/);
  expect(screen.getByTestId('exchange-funds-button').getAttribute('aria-busy')).toBe('true');
  await session.service.control('delay', { path, ms: 0 });
  await waitFor(() => expect(screen.getByTestId('exchange-funds-button').getAttribute('aria-busy')).not.toBe('true'));
});

test('an amount is seen to wait for its rate', async () => {
  await open({ currencyCode: 'USD' });
  const isBusy = () => screen.getByTestId('exchange-funds-button').getAttribute('aria-busy') === 'true';
  const rate = holdAnswer('/rest/v1/payments/currencies/fx-rates');
  type('from', '37');
  await rate.isHeld();
  await waitFor(() => expect(isBusy()).toBe(true));
  rate.letThrough();
  await screen.findByText(/^You sell \$37.00/);
  await waitFor(() => expect(isBusy()).toBe(false));
});

test('nothing is converted at an old rate while the next one is on its way', async () => {
  const path = '/rest/v1/payments/currencies/fx-rates';
  await open({ currencyCode: 'USD' });
  type('from', '38');
  await screen.findByText(/^You sell \$38.00/);
  await session.service.control('delay', { path, ms: 5000 });
  const now = jest.spyOn(ServerTime, 'now').mockImplementation(() => Date.now() + Time.MINUTE);
  act(() => void dispatch(walletsSlice.actions.setWallets({ USD: { ...getReduxState(getWalletsByCurrency)['USD']! } })));
  expect(screen.queryByText(/^You sell \$38.00/)).toBeNull();
  await session.service.control('delay', { path, ms: 0 });
  now.mockRestore();
});

test('another amount’s result isn’t shown for one that has no quote', async () => {
  const path = '/rest/v1/payments/currencies/fx-rates';
  await open({ currencyCode: 'USD' });
  type('from', '100');
  await screen.findByText(/^You sell \$100.00/);
  const bought = () => (screen.getByTestId('exchange-to-amount') as HTMLInputElement).value;
  expect(bought()).not.toBe('');
  await session.service.control('answer', { path, status: 500, body: {} });
  type('from', '150');
  const retry = await screen.findByRole('button', { name: 'Try again' });
  expect(bought()).toBe('');
  await session.service.control('answer', { path });
  fireEvent.click(retry);
  expect(await screen.findByText(/^You sell \$150.00/)).toBeTruthy();
});

test('what is worth nothing in the other currency isn’t left without a word', async () => {
  const path = '/rest/v1/payments/currencies/fx-rates';
  await open({ currencyCode: 'GBP' });
  await session.service.control('answer', { path, status: 200, body: { value: 0, rate: 0.04, fee: 0, feeInEur: 0 } });
  type('from', '0.1');
  expect(await screen.findByText('That is too little to convert.')).toBeTruthy();
  await session.service.control('answer', { path });
});

test('who needs more of a currency is shown the others once they are known, or told that there are none', async () => {
  const path = '/rest/trading/v1/account/wallets';
  const wanted = { sourceUI: 'test', potType: 'invest', currencyCode: 'GBP', toAmount: 50 } as const;
  const GBP = getReduxState(getWalletsByCurrency)['GBP']!;
  exchangeFundsScreen.closeAllModals();
  await waitFor(() => expect(screen.queryByTestId(/^screen-exchange/)).toBeNull());
  // As after a payment in pounds.
  dispatch(walletsSlice.actions.resetState());
  dispatch(walletsSlice.actions.setWallets({ GBP }));
  await open(wanted);

  exchangeFundsScreen.closeAllModals();
  await waitFor(() => expect(screen.queryByTestId(/^screen-exchange/)).toBeNull());
  await session.service.control('answer', { path, status: 200, body: { GBP } });
  // What the service tells of the account by itself holds all of them.
  const resume = suspendWebSocket('test');
  dispatch(walletsSlice.actions.resetState());
  await exchangeFundsScreen.open(wanted);
  expect(await screen.findByText('There is nothing to convert: GBP is your only currency.')).toBeTruthy();
  resume();
  await session.service.control('answer', { path });
  dispatch(walletsSlice.actions.resetState());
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

test('a balance that another device changes is on display at once', async () => {
  await open({ currencyCode: 'USD' });
  const before = getBalance('USD');
  const body = { fromCurrency: 'USD', toCurrency: 'EUR', fromAmount: 10 };
  await useExchangeFunds.endpoint.execute({ path: { potType: 'invest' }, body });
  await waitFor(() => expect(getBalance('USD')).toBeCloseTo(before - 10));
});

test('one that was booked and answered with a failure is converted', async () => {
  await session.service.control('lose-answer', { path: exchange, status: 503 });
  await open({ currencyCode: 'EUR', toAmount: 20 });
  await screen.findByText(/and get €20.00/);
  convert();
  expect(await screen.findByText(/^You have converted £17.12 to €20.00/)).toBeTruthy();
  await session.service.control('lose-answer', { path: exchange });
});

test.each([
  ['0.5', 'Convert at least £1'],
  ['9000000', /^You can sell up to £/],
])('%s pounds are not converted', async (amount, reason) => {
  await open({ currencyCode: 'GBP' });
  const before = getBalance('GBP');
  type('from', amount);
  await waitFor(() => expect((screen.getByTestId('exchange-to-amount') as HTMLInputElement).value).toMatch(/[1-9]/));
  expect(await screen.findByText(reason)).toBeTruthy();
  await pause();
  convert();
  await pause();
  expect(getBalance('GBP')).toBe(before);
});

const pots = (investPot: number) => ({ currencyCode: '', primary: false, investPot, spendingPot: 0 });
const held = { currencies: ['EUR', 'GBP', 'USD'], wallets: { EUR: pots(-5), GBP: pots(80), USD: pots(20) } };

test.each([
  [{}, 'GBP', 'EUR'],
  [{ currencyCode: 'USD' }, 'USD', 'EUR'],
  [{ currencyCode: 'GBP', isCurrencyCodeToCurrency: true }, 'USD', 'GBP'],
  [{ currencyCode: 'EUR', toAmount: 50 }, 'GBP', 'EUR'],
  [{ currencyCode: 'EUR' }, 'GBP', 'EUR'],
])('whoever comes with %j converts from %s to %s', (params, fromCurrency, toCurrency) =>
  expect(chooseCurrencies(held, { potType: 'invest', ...params })).toEqual({ fromCurrency, toCurrency }),
);

test('a quote is for the amount that was typed, and for none without currencies', () => {
  expect(buildGetExchangeFundsConvertedAmountPayload('GBP', 'EUR', 100, 'to')).toEqual({
    body: { fromCurrency: 'GBP', toCurrency: 'EUR', toAmount: 100 },
  });
  expect(buildGetExchangeFundsConvertedAmountPayload('GBP', undefined, 100, 'from')).toBeNull();
});
