import { fireEvent, screen, waitFor } from '@testing-library/react';
import { appArch } from '@/core/util/appArch';
import * as hastyPresses from '@/core/util/hastyPresses';
import { delay } from '@/core/util/time';
import { useGetTradingAdditionalInfoForQuantity } from '@/features/cfd-trading/cfdInstrumentEndpoints';
import { cfdTrading } from '@/features/cfd-trading/registerCfdTrading';
import { instruments } from '@/features/instruments/registerInstruments';
import { useCreateCfdMarketQuantityOrder } from '@/features/trading/cfdOrderEndpoints';
import { trading } from '@/features/trading/registerTrading';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { getAccountCash } from '@/store/account/cash';
import { getPositions } from '@/store/account/positions';
import { switchAccount } from '@/store/session/switchAccount';
import { holdAnswer, press, pressAnyway, renderInApp, setUpSession } from '@/store/testing';
import { ChartTradeBox, getCostsPayload, getNextQuantity } from './ChartTradeBox';

const session = setUpSession({ features: [instruments, trading, cfdTrading], email: 'bruno@example.com' });
const orders = '/rest/v2/trading/open-positions';
const limits = '/rest/v3/cfd-trading/account/instruments/settings';

async function getHeld(ticker: string) {
  await fetchAccountTradingData();
  return getPositions({ sorted: false }).flatMap(({ code, quantity }) => (code === ticker ? quantity : []));
}

/** Draws the box anew, with its price, and types a quantity. */
async function draw(ticker: string, quantity: number) {
  renderInApp(<ChartTradeBox ticker={ticker} />);
  await waitFor(() => expect(screen.getByTestId('trade-box-buy').textContent).toMatch(/^Buy 0\.\d+[$£]\d/));
  fireEvent.change(screen.getByTestId('trade-box-quantity'), { target: { value: String(quantity) } });
}

async function pressOK() {
  await delay(450);
  fireEvent.click(screen.getAllByRole('button', { name: 'OK' }).at(-1)!);
}

const waitForResult = () =>
  new Promise<boolean>((resolve) => {
    const stop = appArch.on('onTradeResult', ({ success }) => {
      stop();
      resolve(success);
    });
  });

test.each([
  [0.01, 1, 0.02],
  [0.09, 1, 0.1],
  [1.5, 1, 2],
  [10, 1, 20],
  [10, -1, 9],
  [1, -1, 0.9],
  [0.01, -1, 0.01],
  [0, 3, 0.01],
])('from %d a step of %d leads to %d', (quantity, change, next) => {
  expect(getNextQuantity(quantity, change, { minimum: 0.01, precision: 2 })).toBe(next);
});

test('one press trades once what its button says', async () => {
  const before = await getHeld('SILVER');
  await draw('SILVER', 2.5);
  const order = holdAnswer(orders);
  const result = waitForResult();
  await press('trade-box-sell');
  await waitFor(() => expect(screen.getByTestId('trade-box-note').textContent).toBe('Sending…'));
  await pressAnyway('trade-box-sell');
  await pressAnyway('trade-box-buy');
  await order.isHeld();
  order.letThrough();
  expect(await result).toBe(true);
  await waitFor(() => expect(screen.getByTestId('trade-box-note').textContent).toBe('Quantity'));
  // Told to press again, they would sell twice.
  jest.spyOn(hastyPresses, 'wasPressedUnread').mockReturnValueOnce(true);
  await press('trade-box-sell');
  await screen.findByText(/^One was sent just before/);
  expect(await getHeld('SILVER')).toEqual([...before, -2.5]);
});

test('too much is refused with its reason', async () => {
  const before = await getHeld('SILVER');
  await draw('SILVER', 900_000);
  await press('trade-box-sell');
  await screen.findByRole('alertdialog');
  expect(await getHeld('SILVER')).toEqual(before);
  await pressOK();
});

test('what would be closed again at once is bought only by who wants it all the same', async () => {
  const before = await getHeld('SILVER');
  await draw('SILVER', 1);
  const costs = await useGetTradingAdditionalInfoForQuantity.execute(getCostsPayload('SILVER', 1));
  const enter = (margin: number) => {
    const quantity = Math.floor(margin / (costs.ok ? costs.data.buyMargin! : 0));
    fireEvent.change(screen.getByTestId('trade-box-quantity'), { target: { value: String(quantity) } });
  };
  const { total, margin, free } = getAccountCash()!;
  enter(0.6 * total - margin!);
  expect(await screen.findByTestId('closes-soon')).toBeTruthy();
  enter(0.95 * free!);
  // Before the box can know it.
  await press('trade-box-buy');
  expect((await screen.findByRole('alertdialog')).textContent).toMatch(/closed at once/);
  await delay(450);
  fireEvent.click(screen.getByRole('button', { name: 'Cancel' }));
  expect(await screen.findByTestId('closes-at-once')).toBeTruthy();
  expect(await getHeld('SILVER')).toEqual(before);
});

test('what opens a position against the one that is held is sold only by who wants it all the same', async () => {
  const before = await getHeld('MERI100');
  expect(before).toEqual([0.5]);
  await draw('MERI100', 0.5);
  await press('trade-box-sell');
  expect((await screen.findByRole('alertdialog')).textContent).toMatch(/bought 0.5 units.*opens another position/);
  await delay(450);
  fireEvent.click(screen.getByRole('button', { name: 'Cancel' }));
  expect(await getHeld('MERI100')).toEqual(before);
});

test('what may only be closed isn’t said to be only for sale', async () => {
  const path = '/instrumentarium/v1/instrument-trading-statuses';
  await session.service.control('answer', { path, status: 200, body: { suspended: false, closeOnly: true } });
  renderInApp(<ChartTradeBox ticker="ASIA50" />);
  expect(await screen.findByText('Closing only for now')).toBeTruthy();
  await session.service.control('answer', { path, body: {} });
});

test('an order of one account never reaches the next', async () => {
  await session.logIn('lena@example.com');
  await switchAccount({ type: 'by-trading-type', tradingType: 'CFD', subSystem: 'LIVE', sourceUI: 'more' });
  await draw('SILVER', 1);
  await session.service.control('delay', { path: limits, ms: 1000 });
  const send = jest.spyOn(useCreateCfdMarketQuantityOrder, 'execute');
  const result = waitForResult();
  await press('trade-box-buy');
  await switchAccount({ type: 'by-trading-type', tradingType: 'EQUITY', subSystem: 'LIVE', sourceUI: 'more' });
  expect(screen.queryByTestId('trade-box')).toBeNull();
  expect(await result).toBe(false);
  expect(send).not.toHaveBeenCalled();
});

test('who can’t trade yet is told so', async () => {
  await session.logIn('karl@example.com');
  await draw('SILVER', 1);
  await press('trade-box-buy');
  expect(await screen.findByText('You can’t trade CFDs yet')).toBeTruthy();
});
