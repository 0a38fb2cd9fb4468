import { screen, waitFor } from '@testing-library/react';
import { getNotifications } from '@/core/api/notificationCalls';
import { getQuote } from '@/core/socket/quotes';
import { instruments } from '@/features/instruments/registerInstruments';
import { useAdyenSubmit } from '@/features/payments/adyenEndpoints';
import { getIsProCfdAccount, useGetCfdAccountInfo, useSetCfdStopOutStrategy } from '@/features/trading/cfdAccountInfo';
import { trading } from '@/features/trading/registerTrading';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { getPositions } from '@/store/account/positions';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { openCfdTradeScreen } from './openCfdTradeScreen';
import { cfdTrading } from './registerCfdTrading';
import { getCfdTradeIsOpen, getCfdTradeScreenState } from './ticket/cfdTradeStore';

const session = setUpSession({ features: [instruments, trading, cfdTrading], email: 'hugo@example.com' });

const ticker = 'GOLD';
const getHeld = () => getPositions({ sorted: false }).map(({ code }) => code);
const moveTo = async (price: number) => {
  await session.service.control('price', { ticker, price });
  await fetchAccountTradingData();
};

test('money that is paid in under a ticket buys; the most of it stays open, and who loses it by force is told', async () => {
  renderInApp(<></>);
  await fetchAccountTradingData();
  openCfdTradeScreen({ mode: 'create', tab: 'ORDER', ticker, direction: 'buy', sourceUI: 'test' });
  const max = await screen.findByText('Max');
  await press(max);
  expect(getCfdTradeScreenState()?.quantity).toBe(0);

  await useAdyenSubmit.execute({ body: { amount: 500, paymentMethod: { testCard: '4242' } } });
  await fetchAccountTradingData();
  await waitFor(async () => {
    await press(max);
    expect(getCfdTradeScreenState()?.quantity).toBeGreaterThan(0);
  });
  await press(await screen.findByTestId('button-place-order'));
  await waitFor(() => expect(getCfdTradeIsOpen()).toBe(false));

  // A professional client's margin.
  const [{ margin, value } = {}] = getPositions({ sorted: false });
  expect(margin! / value!).toBeCloseTo(0.01, 4);
  await useGetCfdAccountInfo.execute({});
  expect(getIsProCfdAccount()).toBe(true);

  const { sell: price } = getQuote(ticker)!;
  await moveTo(price * 0.995);
  expect(getHeld()).toEqual([ticker]);
  await moveTo(price * 0.9);
  expect(getHeld()).toEqual([]);
  const messages = await getNotifications.execute({});
  expect(messages.ok && messages.data[0]).toMatchObject({ key: 'cfd-position-closed-for-margin', important: true });
});

test('who wants the worst result closed first keeps what takes more margin', async () => {
  await session.logIn('ivo@example.com');
  await useSetCfdStopOutStrategy.execute({ body: { stopOutStrategy: 'LOWEST_RESULT_FIRST' } });
  await moveTo(5000);
  const messages = await getNotifications.execute({});
  const closed = messages.ok ? messages.data.filter(({ key }) => key === 'cfd-position-closed-for-margin') : [];
  expect(closed.at(-1)).toMatchObject({ keyContext: { ticker } });
});
