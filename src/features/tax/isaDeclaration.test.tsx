import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { openServiceTarget } from '@/core/layout/serviceTargets';
import { notifications } from '@/features/notifications/registerNotifications';
import { useDepositRestrictionsCheck } from '@/features/payments/depositRestrictions';
import { getEquityInvestPotFreeFunds } from '@/store/account/cash';
import { notificationsSlice } from '@/store/customer/notificationsSlice';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { maybeFetchIsaPendingDepositAndScheduleDeclarationRenewalOnLogin as check } from './isa/askForIsaDeclaration';
import { isaDeclarationRenewalScreen } from './isaDeclarationRenewalScreen';
import { useGetIsaDelayedPaymentsAmount } from './isaDelayedPayments';
import { tax } from './registerTax';

const session = setUpSession({ features: [notifications, tax], email: 'iris@example.com' });

test('who closes the question for their declaration gets back to it from the message, and with the next deposit', async () => {
  renderInApp(<></>);
  await press(await screen.findByTestId('screen-header-close-button'));
  await waitFor(() => expect(screen.queryByTestId('isa-declaration-confirm')).toBeNull());
  await waitFor(() => expect(getReduxState(notificationsSlice.selectors.getUnseenNotifications)).toHaveLength(1));
  const [message] = getReduxState(notificationsSlice.selectors.getUnseenNotifications);
  await act(() => openServiceTarget(message!.navigation!, { sourceUI: 'test' }));
  expect(await screen.findByText(/^£250.00 is waiting/)).toBeTruthy();
  isaDeclarationRenewalScreen.closeAllModals();
  expect(await useDepositRestrictionsCheck.execute({ body: { amount: 100 } })).toMatchObject({ ok: false, error: { type: 'IsaInactive' } });
  await session.logIn('iris@example.com');
});

test('who has money waiting for the declaration of their ISA is asked for it with the log-in, until it is renewed', async () => {
  const message = (id: string, key: string) => ({ id, timestamp: 0, navigation: null, unseen: true, localization: { key } });
  const unseen = [message('1', 'isa-declaration-pending-deposit'), message('2', 'dividend')];
  jest.spyOn(notificationsSlice.selectors, 'getUnseenNotifications').mockReturnValue(unseen);
  const acknowledge = jest.spyOn(notificationsSlice.actions, 'markAsAcknowledged');
  renderInApp(<></>);
  const button = await screen.findByTestId('isa-declaration-confirm');
  expect(screen.getByText(/^£250.00 is waiting/)).toBeTruthy();
  await new Promise((resolve) => setTimeout(resolve, 500));
  void isaDeclarationRenewalScreen.open({ sourceUI: 'login' }, { strategy: 'modal', modalLayerPriority: { schedule: true } });
  fireEvent.click(button);
  await waitFor(() => expect(screen.queryByTestId('isa-declaration-confirm')).toBeNull());
  expect(useGetIsaDelayedPaymentsAmount.getData({})).toEqual({ amount: null });
  expect(acknowledge.mock.calls).toEqual([['1']]);
  await waitFor(() => expect(getEquityInvestPotFreeFunds()).toBe(250));
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(screen.queryByTestId('isa-declaration-confirm')).toBeNull();

  const open = jest.spyOn(isaDeclarationRenewalScreen, 'open');
  await check();
  await session.logIn('ada@example.com');
  const execute = jest.spyOn(useGetIsaDelayedPaymentsAmount, 'execute');
  await check();
  expect(execute).not.toHaveBeenCalled();
  expect(open).not.toHaveBeenCalled();
});
