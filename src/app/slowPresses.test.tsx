import { waitFor } from '@testing-library/react';
import { closeModallyPresentedUI } from '@/core/layout/closeModallyPresentedUI';
import { useIsPressCovered } from '@/core/util/unansweredPresses';
import { useGetCustomerCloseOnlyReason } from '@/features/customer-details/closeOnlyReason';
import { startDepositFlow } from '@/features/deposits/startDepositFlow';
import { pieAutoInvestScreen } from '@/features/pies/pieAutoInvestScreen';
import { taxExemptionDetailsScreen } from '@/features/tax/taxExemptionScreens';
import { addBankAccountScreens } from '@/features/withdrawals/addBankAccountScreen';
import { Customer } from '@/store/customer/customerActions';
import { renderInApp, setUpSession } from '@/store/testing';
import { firstFeatures } from './firstRegistrations';
import { features } from './registrations';

const [, , ...ownFirst] = firstFeatures;
const session = setUpSession({ features: [...ownFirst, ...features] });

const sourceUI = 'tax-overview-exemption-section-header';
const practice = { type: 'by-trading-type', tradingType: 'EQUITY', subSystem: 'DEMO', sourceUI: 'account-progress' } as const;
const openPausedPlan = () => {
  // Else a log-in has asked for it.
  useGetCustomerCloseOnlyReason.reset({});
  return pieAutoInvestScreen.open({ pieId: 1013, sourceUI });
};
const isLoaderShown = () => useIsPressCovered.getState();

test.each<[what: string, email: string, slow: string, press: () => unknown]>([
  ['a deposit, from an alert', 'ada', '/rest/v2/deposit-', () => startDepositFlow({ sourceUI: 'trade' })],
  ['a bank to withdraw to', 'ada', '/rest/payments/truelayer', () => addBankAccountScreens.TRUE_LAYER.open({ currency: 'GBP' })],
  ['a bank account to withdraw to', 'ada', '/rest/withdrawals', () => addBankAccountScreens.MANUAL_BANK_ACCOUNT.open({ currency: 'GBP' })],
  ['a pie’s paused plan', 'ada', '/rest/trading/v1/customers', openPausedPlan],
  ['whether there is a practice account', 'bea', '/rest/v1/accounts', () => Customer.actions.switchAccount(practice)],
  ['a tax exemption, from its amount', 'greta', '/rest/customer-taxes', () => taxExemptionDetailsScreen.open({ sourceUI })],
])('a loader shows that %s is being fetched, where what was pressed can’t', async (_what, email, path, press) => {
  await session.logIn(`${email}@example.com`);
  const { unmount } = renderInApp(<></>);
  await session.service.control('delay', { path, ms: 2000 });
  void press();
  await waitFor(() => expect(isLoaderShown()).toBe(true));
  await session.service.control('delay', { path, ms: 0 });
  await waitFor(() => expect(isLoaderShown()).toBe(false));
  closeModallyPresentedUI();
  unmount();
});
