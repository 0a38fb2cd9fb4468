import { fireEvent, render, screen } from '@testing-library/react';
import type { TradingType } from '@/core/schemas/accountKinds';
import { useGetCustomerAccountsEndpoint } from '@/store/customer/customerRecords';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';
import { AccountSelectorFlyoutContent } from './account-selector/AccountSelectorFlyoutContent';
import { getOtherTradingTypes } from './accountsForSwitching';
import { tradingTypeIntroFlyout } from './tradingTypeIntroFlyout';

const all: TradingType[] = ['EQUITY', 'CFD', 'ISA', 'CASH_ISA', 'SIPP', 'CRYPTO'];
const toRecords = (tradingTypes: TradingType[]) => tradingTypes.map((tradingType) => ({ tradingType }));

test.each<[string, TradingType[], TradingType[]]>([
  ['EQUITY CASH_ISA', all, ['CFD', 'CRYPTO', 'ISA', 'SIPP']],
  ['CASH_ISA', ['EQUITY', 'ISA', 'CASH_ISA', 'SIPP'], ['ISA', 'EQUITY', 'SIPP']],
  ['CASH_ISA', all, ['CRYPTO', 'ISA', 'EQUITY', 'SIPP', 'CFD']],
])('who has %s is offered %j as %j', (owned, offers, expected) =>
  expect(getOtherTradingTypes(toRecords(owned.split(' ') as TradingType[]), toRecords(offers))).toEqual(expected),
);

test('who has practice money only sees what can be opened, and is led there', () => {
  useGetCustomerAccountsEndpoint.setData({}, { LIVE: [], DEMO: [] });
  useGetEligibleTradingTypesEndpoint.setData({}, { LIVE: [{ tradingType: 'SIPP' }], DEMO: [] });
  const opened = jest.spyOn(tradingTypeIntroFlyout, 'open').mockResolvedValue(true);
  render(<AccountSelectorFlyoutContent sourceUI="test" targetSubSystem="LIVE" close={() => {}} />);
  fireEvent.click(screen.getByText('Set up your pension'));
  expect(opened.mock.calls).toEqual([[{ tradingType: 'SIPP', subSystem: 'LIVE', sourceUI: 'test' }]]);
});
