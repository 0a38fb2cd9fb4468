import { configure, fireEvent, screen, waitFor } from '@testing-library/react';
import { instruments } from '@/features/instruments/registerInstruments';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { getEquityInvestPotFreeFunds } from '@/store/account/cash';
import { getPendingOrdersForInstrument } from '@/store/account/pendingOrders';
import { getEquityPositionForInstrument } from '@/store/account/positions';
import { renderInApp, setUpSession } from '@/store/testing';
import { cryptoTradeScreen } from '../cryptoTradeScreen';
import { closeTradeAndReviewScreens } from '../placed/closeTradeAndReviewScreens';
import { trading } from '../registerTrading';
import { getCryptoTradeScreenState } from './cryptoTradeStore';

configure({ getElementError: (message) => new Error(message ?? ''), asyncUtilTimeout: 8000 });
jest.setTimeout(40_000);

const session = setUpSession({ features: [instruments, trading], email: 'cleo@example.com' });

/** Two presses of one button must be as far apart as a person's. */
const press = async (element: HTMLElement) => {
  await new Promise((resolve) => setTimeout(resolve, 450));
  fireEvent.click(element);
};
const type = (field: HTMLElement, value: string) => {
  fireEvent.focus(field);
  fireEvent.change(field, { target: { value } });
  fireEvent.blur(field);
};
const getQuantity = () => getEquityPositionForInstrument('NOVA')?.quantity ?? 0;

async function open(direction: 'buy' | 'sell', more = {}) {
  renderInApp(<></>);
  cryptoTradeScreen.open({ ticker: 'NOVA', direction, sourceUI: 'test', ...more });
  return screen.findByTestId('crypto-trade-amount');
}

async function close() {
  closeTradeAndReviewScreens();
  await waitFor(() => expect(getCryptoTradeScreenState()).toBeUndefined());
}

test('what the receipt says is what is booked, to the penny', async () => {
  await fetchAccountTradingData();
  const [funds = 0, quantity] = [getEquityInvestPotFreeFunds(), getQuantity()];
  const amount = await open('buy');
  type(amount, '50');
  await waitFor(() => expect(screen.getByTestId('info-component').textContent).toMatch(/^~0\.0\d+ NOVA$/));
  await press(screen.getByTestId('review-order-button'));
  const coins = Number((await screen.findByTestId('order-quantity')).textContent?.replace(/[^\d.]/g, ''));
  await screen.findByText('£50.00');
  await press(screen.getByTestId('send-order-button'));
  await screen.findByText('Bought');
  await fetchAccountTradingData();
  expect(getEquityInvestPotFreeFunds()).toBeCloseTo(funds - 50, 5);
  expect(getQuantity() - quantity).toBeCloseTo(coins, 3);
  await close();
});
