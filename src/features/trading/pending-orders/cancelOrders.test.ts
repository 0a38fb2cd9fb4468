import { act, renderHook, screen, waitFor } from '@testing-library/react';
import { Fragment, createElement } from 'react';
import { registerOnAlertDidShowListener } from '@/core/ui/components/alerts';
import { err } from '@/core/util/result';
import { getPendingOrders, usePendingOrdersStore } from '@/store/account/pendingOrders';
import { renderInApp, setUpSession } from '@/store/testing';
import { useCancelChosenCfdOrders } from '../cancelCfdOrders';
import { useCancelCfdPendingOrder, useCreateCfdLimitStopQuantityOrder, useCreateCfdMarketQuantityOrder } from '../cfdOrderEndpoints';
import { cancelOrders } from './cancelOrders';

const session = setUpSession({ email: 'bruno@example.com' });

async function placeOrder(known: readonly string[] = []) {
  const result = await useCreateCfdLimitStopQuantityOrder.execute({ body: { ticker: 'SILVER', quantity: 5, targetPrice: 20 } });
  expect(result.ok).toBe(true);
  return waitFor(() => {
    const order = getPendingOrders({ sorted: false }).find(({ code, orderId }) => code === 'SILVER' && !known.includes(orderId));
    expect(order).toBeTruthy();
    return order!;
  });
}

test('orders that are cancelled, but answered with a failure, are no failure', async () => {
  const { orderId } = await placeOrder();
  const path = '/rest/v1/cfd-trading/orders/bulk';
  const onAlert = jest.fn();
  registerOnAlertDidShowListener(onAlert);
  await session.service.control('lose-answer', { path, status: 500 });
  const { result } = renderHook(() => useCancelChosenCfdOrders('home'));
  await act(() => result.current.executeCancel([orderId]));
  await session.service.control('lose-answer', { path });
  expect(getPendingOrders({ sorted: false }).some((order) => order.orderId === orderId)).toBe(false);
  expect(onAlert).not.toHaveBeenCalled();
});

test('of chosen orders, who cancels one that had gone by then is told so', async () => {
  renderInApp(createElement(Fragment));
  const gone = await placeOrder();
  const order = await placeOrder([gone.orderId]);
  const known = usePendingOrdersStore.getState();
  await useCancelCfdPendingOrder.execute({ path: { id: gone.orderId } });
  // Another device has bought at once instead.
  await useCreateCfdMarketQuantityOrder.execute({ body: { instrumentCode: 'SILVER', quantity: 3, targetPrice: 30 } });
  usePendingOrdersStore.setState(known);
  const { result } = renderHook(() => useCancelChosenCfdOrders('home'));
  await act(() => result.current.executeCancel([gone.orderId, order.orderId]));
  expect(getPendingOrders({ sorted: false }).some(({ code }) => code === 'SILVER')).toBe(false);
  await screen.findByText(/^Your order for .* isn’t waiting any more$/);
  await screen.findByText(/^It was carried out or cancelled/);
});

test('an order that has gone because it was filled isn’t called cancelled', async () => {
  const order = await placeOrder();
  const failure = { type: 'unknown', statusCode: 500, info: {} };
  const result = await cancelOrders([order], async () => {
    await useCancelCfdPendingOrder.execute({ path: { id: order.orderId } });
    await useCreateCfdMarketQuantityOrder.execute({ body: { instrumentCode: 'SILVER', quantity: 5, targetPrice: 30 } });
    return err(failure);
  });
  expect(result).toEqual(err(failure));
  const again = await useCancelCfdPendingOrder.execute({ path: { id: order.orderId } });
  expect(!again.ok && again.error.info).toMatchObject({ code: 'OrderNotFound' });
});
