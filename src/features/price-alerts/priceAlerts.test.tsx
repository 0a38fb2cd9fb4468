import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { getOpenScreens } from '@/core/layout/places';
import { emitMockWebSocketEvent } from '@/core/socket/connection';
import { getQuote } from '@/core/socket/quotes';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { err } from '@/core/util/result';
import { delay } from '@/core/util/time';
import { openAdvancedChartTabWithTicker } from '@/features/charts/advancedChartTabs';
import { getInstrument, getInstrumentsByTicker, useInstrumentsStore } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { NotificationBannersManager } from '@/features/notifications/NotificationBannersManager';
import { notifications } from '@/features/notifications/registerNotifications';
import { holdAnswer, renderInApp, setUpSession } from '@/store/testing';
import { PriceAlertsTableGroupRowWrapper } from './alert-list/priceAlertsTableCells';
import { cancelPriceAlert } from './alert-list/removePriceAlerts';
import { SettingsPriceAlertsSection } from './alert-list/SettingsPriceAlertsSection';
import { watchForPriceAlert } from './edit-alert/watchForPriceAlert';
import { changePriceAlertTargetPriceFromChart } from './instrument-alerts/chartPriceAlerts';
import { instrumentPriceAlertsScreen } from './instrument-alerts/instrumentPriceAlertsScreen';
import { useCancelPriceAlert, useCreatePriceAlert, useEditPriceAlert, useGetPriceAlertsEndpoint } from './priceAlertEndpoints';
import { setVolatilityPriceAlertsEnabled, useGetPriceAlertPreferences } from './priceAlertPreferences';
import { priceAlertScreen } from './priceAlertScreen';
import { getAllPriceAlerts, getPriceAlert, getPriceAlertsForTicker, replaceAllPriceAlerts, usePriceAlertsStore } from './priceAlertsStore';
import { priceAlerts } from './registerPriceAlerts';

const session = setUpSession({ features: [instruments, notifications, priceAlerts] });
afterEach(closeAllAlerts);

/** Two presses of one button count as one when they follow sooner than anybody means them. */
const pause = () => new Promise((resolve) => setTimeout(resolve, 450));
const refuseChanges = (status?: number) =>
  session.service.control('answer', { path: '/rest/v3/price-alerts/', status, body: { code: 'Refused' } });
const create = async (targetPrice: number, ticker = 'ALDR_EQ') => {
  const body = { instrumentCode: ticker, rule: 'target', direction: 'sell', targetPrice, isRecurring: false } as const;
  const result = await useCreatePriceAlert.execute({ body });
  if (!result.ok) throw new Error('No alert');
  return result.data.id;
};

test('a customer chooses a price, and hears when it has come', async () => {
  renderInApp(<NotificationBannersManager />);
  await priceAlertScreen.open({ mode: 'create', ticker: 'CDNC_EQ', sourceUI: 'test' });
  await waitFor(() => expect(getQuote('CDNC_EQ')).toBeTruthy());
  await waitFor(() => expect(screen.getByTestId('price-alert-description').textContent).toBe('The price now'));
  fireEvent.click(screen.getByTestId('price-alert-submit'));
  expect(await screen.findByText('Choose first when we should tell you.')).toBeTruthy();
  fireEvent.change(screen.getByTestId('price-alert-amount'), { target: { value: '500' } });
  await pause();
  const creation = holdAnswer('/rest/v3/price-alerts');
  fireEvent.click(screen.getByTestId('price-alert-submit'));
  // A note would come too late.
  await waitFor(() => expect(screen.getByTestId('price-alert-note').getAttribute('aria-disabled')).toBe('true'));
  await creation.isHeld();
  creation.letThrough();
  await waitFor(() => expect(getPriceAlertsForTicker('CDNC_EQ')).toMatchObject([{ targetPrice: 500, direction: 'sell' }]));

  await session.service.control('price', { ticker: 'CDNC_EQ', price: 510 });
  expect((await screen.findByTestId('notification-text')).textContent).toBe('Cadence Robotics has reached £500.00');
  expect(getPriceAlertsForTicker('CDNC_EQ')).toEqual([]);
});

test('an alert whose answer got lost is set, and nobody is led to set it twice', async () => {
  renderInApp(<></>);
  await priceAlertScreen.open({ mode: 'create', ticker: 'BRKL_EQ', sourceUI: 'test' });
  fireEvent.change(await screen.findByTestId('price-alert-amount'), { target: { value: '500' } });
  const send = globalThis.fetch;
  const lossy = jest.spyOn(globalThis, 'fetch').mockImplementation(async (...request) => {
    const answer = await send(...request);
    if (request[1]?.method === 'POST') throw new TypeError('Failed to fetch');
    return answer;
  });
  await pause();
  fireEvent.click(screen.getByTestId('price-alert-submit'));
  await waitFor(() => expect(screen.queryByTestId('price-alert-submit')).toBeNull());
  expect(screen.queryByText('OK')).toBeNull();
  expect(getPriceAlertsForTicker('BRKL_EQ').filter((alert) => alert.rule === 'target' && alert.targetPrice === 500)).toHaveLength(1);
  lossy.mockRestore();
});

test('an alert measures from a new price only once the service says so', async () => {
  const wanted = { instrumentCode: 'BRKL_EQ', rule: 'since_current', direction: 'sell', deviation: 0.5, isRecurring: false } as const;
  const created = await useCreatePriceAlert.execute({ body: wanted });
  const { id } = created.ok ? created.data : { id: '' };
  const hasArrived = watchForPriceAlert(wanted, id);
  expect(await hasArrived()).toBe(false);
  await session.service.control('price', { ticker: 'BRKL_EQ', price: 1.1 * getQuote('BRKL_EQ')!.buy });
  await useEditPriceAlert.endpoint.execute({ path: { id }, body: { ...wanted, alterRefPrice: true } });
  expect(await hasArrived()).toBe(true);
});

test('an alert that another device has removed goes with the first press on it', async () => {
  renderInApp(<></>);
  const id = await create(500);
  await useCancelPriceAlert.endpoint.execute({ path: { id } });
  expect(await cancelPriceAlert(id)).toBe(false);
  await waitFor(() => expect(getPriceAlert(id)).toBeUndefined());
  closeAllAlerts();
  await waitFor(() => expect(screen.queryByText('OK')).toBeNull());
});

test('an alert is removed, also if the answer to that is lost', async () => {
  const id = await create(500);
  const handle = jest.fn();
  jest.spyOn(useCancelPriceAlert, 'execute').mockImplementationOnce(async (payload) => {
    await useCancelPriceAlert.endpoint.execute(payload);
    return err({ type: 'unknown', statusCode: null, info: {}, endpointId: '', handle });
  });
  expect(await cancelPriceAlert(id)).toBe(true);
  expect(handle).not.toHaveBeenCalled();
  expect(getPriceAlert(id)).toBeUndefined();
});

test('a line that was dragged stays there, and goes back when the service refuses', async () => {
  renderInApp(<></>);
  const id = await create(30);
  changePriceAlertTargetPriceFromChart(id, 31.236);
  expect(getPriceAlert(id)).toMatchObject({ targetPrice: 31.24 });
  await waitFor(async () => {
    const served = await useGetPriceAlertsEndpoint.endpoint.execute({ query: { instrumentCode: 'ALDR_EQ' } });
    expect(served).toMatchObject({ data: [{ targetPrice: 31.24 }] });
  });

  // Dragged on before the first move has its answer, it doesn't jump back.
  const targets: unknown[] = [];
  const stopWatching = usePriceAlertsStore.subscribe(
    ({ byId }) => void targets.push((byId.get(id) as { targetPrice: number }).targetPrice),
  );
  const stopCounting = useEditPriceAlert.onDidExecute(() => void targets.push('answer'));
  changePriceAlertTargetPriceFromChart(id, 33);
  changePriceAlertTargetPriceFromChart(id, 31.24);
  await waitFor(() => expect(targets.filter((target) => target === 'answer')).toHaveLength(2));
  stopWatching();
  stopCounting();
  expect(targets.slice(2)).not.toContain(33);

  await refuseChanges(400);
  changePriceAlertTargetPriceFromChart(id, 35);
  expect(getPriceAlert(id)).toMatchObject({ targetPrice: 35 });
  expect(await screen.findByText('OK')).toBeTruthy();
  expect(getPriceAlert(id)).toMatchObject({ targetPrice: 31.24 });
  await refuseChanges();
});

test('the newest stands first among all, and what the service tells is kept', async () => {
  await useGetPriceAlertsEndpoint.execute({ query: {} }, { staleAfterMs: 0 });
  const id = await create(40, 'WRLD_EQ');
  expect(getAllPriceAlerts()[0]).toMatchObject({ id });
  const change = getAllPriceAlerts().find(({ rule }) => rule !== 'target')!;
  emitMockWebSocketEvent('price-alert', { priceAlertEventType: 'REF_PRICE_CHANGED', priceAlarm: { id: change.id, refPrice: 101.5 } });
  expect(getPriceAlert(change.id)).toEqual({ ...change, refPrice: 101.5 });
  emitMockWebSocketEvent('price-alert', { priceAlertEventType: 'TRIGGERED', priceAlarm: { id } });
  expect(getPriceAlert(id)).toBeUndefined();
});

test('an alert on what the catalogue lacks is on display with the others', async () => {
  const id = await create(40, 'DUNE_EQ');
  const { DUNE_EQ: _, ...instrumentsByTicker } = getInstrumentsByTicker();
  useInstrumentsStore.setState({ instrumentsByTicker });
  await useGetPriceAlertsEndpoint.execute({ query: {} }, { staleAfterMs: 0 });
  await waitFor(() => expect(getInstrument('DUNE_EQ')).toBeTruthy());
  await cancelPriceAlert(id);
});

test('an alert on what is listed no more can still be removed', async () => {
  const id = await create(40, 'DUNE_EQ');
  const known = useInstrumentsStore.getState();
  const { DUNE_EQ: _, ...instrumentsByTicker } = known.instrumentsByTicker;
  useInstrumentsStore.setState({ instrumentsByTicker, isInstrumentDisabledByTicker: { DUNE_EQ: true } });
  renderInApp(<SettingsPriceAlertsSection ticker="DUNE_EQ" priceAlerts={getPriceAlertsForTicker('DUNE_EQ')} />);
  expect(screen.getByTestId(`price-alert-${id}`).textContent).toContain('40');
  fireEvent.click(screen.getByTestId(`price-alert-${id}`));
  expect(await screen.findByText('Remove this alert for DUNE_EQ?')).toBeTruthy();
  fireEvent.click(screen.getByText('Remove'));
  await waitFor(() => expect(getPriceAlert(id)).toBeUndefined());
  useInstrumentsStore.setState(known);
});

test('who removes an alert of the service is asked whether they want such alerts at all', async () => {
  renderInApp(<></>);
  await useGetPriceAlertPreferences.execute({});
  const id = await create(50);
  const [own, second] = [getPriceAlert(id)!, { ...getPriceAlert(await create(51))!, isSystem: true }];
  replaceAllPriceAlerts([own, second]);
  await cancelPriceAlert(own.id);
  expect(screen.queryByText('Price moves')).toBeNull();
  await cancelPriceAlert(second.id);
  expect(await screen.findByText('Price moves')).toBeTruthy();

  await session.service.control('answer', { path: '/rest/v1/price-alerts', status: 400, body: {} });
  const isRefused = setVolatilityPriceAlertsEnabled(false);
  expect(useGetPriceAlertPreferences.getData({})?.volatilityAlertsEnabled).toBe(false);
  await isRefused;
  expect(useGetPriceAlertPreferences.getData({})?.volatilityAlertsEnabled).toBe(true);
  expect(await screen.findByText('OK')).toBeTruthy();
  await session.service.control('answer', { path: '/rest/v1/price-alerts' });
});

test('who has switched such alerts off without an answer isn’t told to press the switch again', async () => {
  renderInApp(<></>);
  const path = '/rest/v1/price-alerts/preferences';
  await useGetPriceAlertPreferences.execute({});
  await session.service.control('lose-answer', { path, status: 502 });
  await setVolatilityPriceAlertsEnabled(false);
  expect(useGetPriceAlertPreferences.getData({})?.volatilityAlertsEnabled).toBe(false);
  expect(screen.queryByText(/Trying again does no harm/)).toBeNull();
  await session.service.control('lose-answer', { path });
  await setVolatilityPriceAlertsEnabled(true);
});

test('a choice waits until the one before has arrived: none overtakes a later one', async () => {
  const path = '/rest/v1/price-alerts/preferences';
  const read = () => useGetPriceAlertPreferences.endpoint.execute({});
  await useGetPriceAlertPreferences.execute({});
  await session.service.control('delay', { path, ms: 500 });
  const choices = [setVolatilityPriceAlertsEnabled(false), setVolatilityPriceAlertsEnabled(true)];
  await delay(150);
  expect(await read()).toMatchObject({ data: { volatilityAlertsEnabled: false } });
  await Promise.all(choices);
  await session.service.control('delay', { path, ms: 0 });
  expect(await read()).toMatchObject({ data: { volatilityAlertsEnabled: true } });
});

test('who is writing a note to an alert when it fires is led back', async () => {
  renderInApp(<></>);
  const id = await create(500, 'CDNC_EQ');
  await priceAlertScreen.open({ mode: 'edit', id });
  fireEvent.click(await screen.findByTestId('price-alert-note'));
  expect(await screen.findByTestId('price-alert-note-input')).toBeTruthy();
  emitMockWebSocketEvent('price-alert', { priceAlertEventType: 'TRIGGERED', priceAlarm: { id } });
  await waitFor(() => expect(screen.queryByTestId('price-alert-note-input')).toBeNull());
});

test('an alert that is made to repeat keeps the price and the note that another device has given it meanwhile', async () => {
  renderInApp(<></>);
  const id = await create(500, 'CDNC_EQ');
  await priceAlertScreen.open({ mode: 'edit', id });
  fireEvent.click(await screen.findByTestId('price-alert-recurring'));
  fireEvent.click(await screen.findByRole('switch'));
  const body = {
    instrumentCode: 'CDNC_EQ',
    rule: 'target',
    direction: 'sell',
    targetPrice: 600,
    isRecurring: false,
    note: 'Sell',
  } as const;
  await act(() => useEditPriceAlert.execute({ path: { id }, body: { ...body, alterRefPrice: false } }));
  fireEvent.click(screen.getByTestId('price-alert-submit'));
  await waitFor(() => expect(getPriceAlert(id)).toMatchObject({ isRecurring: true, targetPrice: 600, note: 'Sell' }));
  await waitFor(() => expect(screen.queryByTestId('price-alert-submit')).toBeNull());
});

test('an alert to buy a CFD watches what buyers pay, and one to sell what sellers get', async () => {
  await session.logIn('bruno@example.com');
  renderInApp(<></>);
  await priceAlertScreen.open({ mode: 'create', ticker: 'MERI100', sourceUI: 'test' });
  const expectPrice = (side: 'buy' | 'sell') =>
    waitFor(() => {
      const price = getQuote('MERI100')
        ?.[side].toFixed(2)
        .replace(/\B(?=(\d{3})+\.)/, ',');
      expect(screen.getByTestId('price-alert-instrument').textContent).toContain(price ?? 'a price');
    });
  await expectPrice('sell');
  fireEvent.click(screen.getByTestId('price-alert-direction-sell'));
  await expectPrice('buy');
});

test('who comes too late for an instrument’s alerts is told so, and who removes the last one is led back', async () => {
  renderInApp(<></>);
  await instrumentPriceAlertsScreen.open({ ticker: 'CDNC_EQ', instrumentSourceUI: 'test' });
  expect(await screen.findByText('No price alerts here any more')).toBeTruthy();
  const id = await create(500, 'CDNC_EQ');
  await waitFor(() => expect(screen.queryByText('No price alerts here any more')).toBeNull());
  emitMockWebSocketEvent('price-alert', { priceAlertEventType: 'TRIGGERED', priceAlarm: { id } });
  await waitFor(() => expect(screen.queryByText('Cadence Robotics price alerts')).toBeNull());
});

test('in the workplace, a press on an instrument’s alerts shows it also where its chart is there already, and a pie over its page', async () => {
  await openAdvancedChartTabWithTicker('ALDR_EQ');
  const row = { key: 'ALDR_EQ', group: { instrumentCode: 'ALDR_EQ' }, items: [], isExpanded: false };
  renderInApp(
    <PriceAlertsTableGroupRowWrapper row={row} height={50} backgroundColor="#ffffff">
      Alder
    </PriceAlertsTableGroupRowWrapper>,
  );
  fireEvent.click(screen.getByText('Alder'));
  await waitFor(() => expect(getOpenScreens().at(-1)).toMatchObject({ screenId: 'instrument', params: { ticker: 'ALDR_EQ' } }));
});

test.each([
  ['gone', cancelPriceAlert],
  ['fired', () => session.service.control('price', { ticker: 'ALDR_EQ', price: 31 })],
])('an alert that has %s stays away when an answer from before comes late', async (_, end) => {
  const id = await create(30);
  const answer = holdAnswer('instrumentCode=ALDR_EQ', true);
  const reading = useGetPriceAlertsEndpoint.execute({ query: { instrumentCode: 'ALDR_EQ' } }, { staleAfterMs: 0 });
  await answer.isHeld();
  await end(id);
  await waitFor(() => expect(getPriceAlert(id)).toBeUndefined());
  answer.letThrough();
  await reading;
  expect(getPriceAlert(id)).toBeUndefined();
});
