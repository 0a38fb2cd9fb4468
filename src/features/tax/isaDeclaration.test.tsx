import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { openServiceTarget } from '@/core/layout/serviceTargets';
import { useSetPersonalDetails } from '@/features/customer-details/settingsDetails';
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

test('who has money waiting for the declaration of their ISA is asked for it with the log-in, until it is renewed', async () => {
  renderInApp(<></>);
  await press(await screen.findByTestId('screen-header-close-button'));
  await waitFor(() => expect(screen.queryByTestId('isa-declaration-confirm')).toBeNull());
  // Who has closed it is asked again by the next deposit, and gets back to it from the message.
  expect(await useDepositRestrictionsCheck.execute({ body: { amount: 100 } })).toMatchObject({ ok: false, error: { type: 'IsaInactive' } });
  await waitFor(() => expect(getReduxState(notificationsSlice.selectors.getUnseenNotifications)).toHaveLength(1));
  const [told] = getReduxState(notificationsSlice.selectors.getUnseenNotifications);
  await act(() => openServiceTarget(told!.navigation!, { sourceUI: 'test' }));

  const message = (id: string, key: string) => ({ id, timestamp: 0, navigation: null, unseen: true, localization: { key } });
  const unseen = [message('1', 'isa-declaration-pending-deposit'), message('2', 'dividend')];
  jest.spyOn(notificationsSlice.selectors, 'getUnseenNotifications').mockReturnValue(unseen);
  const acknowledge = jest.spyOn(notificationsSlice.actions, 'markAsAcknowledged');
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

test('an ISA takes no money from who has moved abroad, and any again once they are back', async () => {
  await session.logIn('theo@example.com');
  const moveTo = (countryCode: string) =>
    useSetPersonalDetails.execute({ body: { address: { countryCode, city: 'Harbour', street: '1 Mill Lane' } } });
  await moveTo('DE');
  expect(await useDepositRestrictionsCheck.execute({ body: { amount: 100 } })).toMatchObject({
    ok: false,
    error: { type: 'FundIsaResidencyChanged' },
  });
  await moveTo('GB');
  expect(await useDepositRestrictionsCheck.execute({ body: { amount: 100 } })).toMatchObject({ ok: true });
});
