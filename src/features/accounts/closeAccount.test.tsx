import { fireEvent, screen, waitFor } from '@testing-library/react';
import { closeAllFlyouts } from '@/core/layout/flyouts/registerFlyout';
import { registerIntro } from '@/core/layout/registry';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { useGetCashIsaSummary } from '@/features/wallets/cashIsaEndpoints';
import { useGetInterestConfig } from '@/features/wallets/interestEndpoints';
import { getAccountTradingType, getCustomerIsLoggedIn } from '@/store/customer/customer';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { getStoredLogIn } from '@/store/customer/storedLogIn';
import { switchAccount } from '@/store/session/switchAccount';
import { renderInApp, setUpSession } from '@/store/testing';
import { closeAccountScreen } from './closeAccountScreen';
import { useDisableCashIsaInterest } from './disableCashIsaInterest';
import { accounts } from './registerAccounts';

registerIntro({ component: () => null });
const session = setUpSession({ features: [accounts] });

async function close() {
  fireEvent.click(await screen.findByTestId('close-accounts'));
  fireEvent.click(await screen.findByTestId('action-sheet-option-0'));
}
const pause = () => new Promise((resolve) => setTimeout(resolve, 450));

test('an account with something in it says where to look; practice is left first', async () => {
  renderInApp(<></>);
  await retrieveCustomerAccounts();
  await closeAccountScreen.open({}, { strategy: 'modal' });
  await close();
  await screen.findByText('Closing isn’t possible yet');
  // Also swiped away, it doesn’t lead back to the page that has just refused them.
  closeAllFlyouts();
  await waitFor(() => expect(screen.queryByTestId('close-accounts')).toBeNull());
  await closeAccountScreen.open({}, { strategy: 'modal' });
  await close();
  await screen.findByText('Closing isn’t possible yet');
  // Had the app been closed before this answer, the next start would have had to ask.
  expect(getStoredLogIn()).toMatchObject({ validUntil: 0 });
  fireEvent.click(screen.getByTestId('look-into-ISA'));
  await waitFor(() => expect(getAccountTradingType()).toBe('ISA'));
  await waitFor(() => expect(screen.queryByTestId('close-accounts')).toBeNull());

  await switchAccount({ type: 'by-trading-type', tradingType: 'ISA', subSystem: 'DEMO', sourceUI: 'more' });
  await closeAccountScreen.open({}, { strategy: 'modal' });
  await screen.findByText('You’re practising');
  expect(screen.queryByTestId('close-accounts')).toBeNull();
  closeAllFlyouts();
});

test('nobody closes what they can’t see', async () => {
  const path = '/rest/v1/accounts';
  await session.service.control('answer', { path, status: 500 });
  await session.logIn('ines@example.com');
  renderInApp(<></>);
  await closeAccountScreen.open({}, { strategy: 'modal' });
  expect(screen.queryByTestId('close-accounts')).toBeNull();
  closeAllAlerts();
  await session.service.control('answer', { path });
  await closeAccountScreen.open({}, { strategy: 'modal' });
  expect(await screen.findByTestId('close-accounts')).toBeTruthy();
  closeAccountScreen.closeAllModals();
});

test('who has nothing but practice money can close that; a closing whose answer was lost isn’t called undone', async () => {
  await session.logIn('finn@example.com');
  renderInApp(<></>);
  await closeAccountScreen.open({}, { strategy: 'modal' });
  const path = '/rest/customers/deactivate';
  await session.service.control('lose-answer', { path, status: 504 });
  await close();
  await screen.findByText('You’re logged out');
  await waitFor(() => expect(screen.queryByText('Your session has ended')).toBeNull());
  await session.service.control('lose-answer', { path });
  expect(getCustomerIsLoggedIn()).toBe(false);
  closeAllAlerts();
});

test('interest that is switched off has been paid until then', async () => {
  await session.logIn('theo@example.com');
  await useGetCashIsaSummary.execute({});
  const { total } = useGetCashIsaSummary.getData({})!;
  await useDisableCashIsaInterest.execute({});
  expect(await useGetCashIsaSummary.execute({})).toMatchObject({ data: { total, cash: total, pendingInterest: 0 } });
});

test('interest stands in the way until it is off; a lost answer is told from a closing', async () => {
  await session.logIn('ines@example.com');
  renderInApp(<></>);
  await switchAccount({ type: 'by-trading-type', tradingType: 'CASH_ISA', subSystem: 'LIVE', sourceUI: 'more' });
  expect(await useGetInterestConfig.execute({})).toMatchObject({ data: { enabled: true } });
  await closeAccountScreen.open({}, { strategy: 'modal' });
  await close();
  await screen.findByText('Your Cash ISA still earns interest');
  expect(getCustomerIsLoggedIn()).toBe(true);
  fireEvent.click(screen.getByText('Switch interest off'));
  await waitFor(() => expect(screen.queryByText('Switch interest off')).toBeNull());
  expect(await useGetInterestConfig.execute({})).toMatchObject({ data: { enabled: false } });

  const path = '/rest/customers/deactivate';
  await session.service.control('answer', { path, status: 504 });
  await pause();
  await close();
  await screen.findByText('Zelvio didn’t answer');
  await session.service.control('answer', { path });
  closeAllAlerts();
  await pause();

  await close();
  await screen.findByText('Your account is closed');
  // Nor does a restart bring them back.
  expect(getStoredLogIn()).toBeNull();
  closeAllAlerts();
  await waitFor(() => expect(getCustomerIsLoggedIn()).toBe(false));
});
