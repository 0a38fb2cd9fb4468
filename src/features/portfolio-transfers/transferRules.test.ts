import type { LoggedInCustomerState } from '@/store/customer/customer';
import {
  getIsAllowedToMakePortfolioTransfers,
  getShouldShowPortfolioTransfersItemInMoreTab,
  selectIsDealerSupportedForPortfolioTransfers,
} from './transferRules';

const createCustomer = (type: string, tradingType: string, dealer = 'KORAUK') =>
  ({ isLoggedIn: true, dealer, currentAccount: { type, tradingType } }) as LoggedInCustomerState;

test.each([
  ['LIVE', 'EQUITY', false, true, true],
  ['LIVE', 'ISA', true, true, true],
  ['LIVE', 'CASH_ISA', true, true, false],
  ['LIVE', 'SIPP', true, true, true],
  ['LIVE', 'CFD', false, false, false],
  ['DEMO', 'ISA', false, false, false],
])('%s %s: allowed without the switch %s, with it %s, listed under More %s', (type, tradingType, without, withIt, isListed) => {
  const customer = createCustomer(type, tradingType);
  expect(getIsAllowedToMakePortfolioTransfers(customer, false)).toBe(without);
  expect(getIsAllowedToMakePortfolioTransfers(customer, true)).toBe(withIt);
  expect(getShouldShowPortfolioTransfersItemInMoreTab(customer)).toBe(isListed);
});

test('nobody logged out may move anything, and one dealer has none of it yet', () => {
  expect(getIsAllowedToMakePortfolioTransfers({ isLoggedIn: false }, true)).toBe(false);
  expect(selectIsDealerSupportedForPortfolioTransfers({ isLoggedIn: false })).toBe(true);
  expect(selectIsDealerSupportedForPortfolioTransfers(createCustomer('LIVE', 'ISA', 'ZELVDE'))).toBe(false);
});
