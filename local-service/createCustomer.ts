import type { Account, Customer } from './customers';

/** In Britain, and ready to trade in all their accounts, but for what is said of them. Everybody has the same password. */
export const createCustomer = (
  id: number,
  firstName: string,
  lastName: string,
  rest: Partial<Omit<Customer, 'accounts'>>,
  accounts: (Pick<Account, 'tradingType'> & Partial<Account>)[],
): Customer => ({
  id,
  uuid: `00000000-0000-4000-8000-${String(id).padStart(12, '0')}`,
  email: `${firstName.toLowerCase()}@example.com`,
  password: 'Practice-1',
  dealer: 'KORAUK',
  firstName,
  lastName,
  phone: '+447911123456',
  countryCode: 'GB',
  ...rest,
  accounts: accounts.map((account, index) => ({
    id: id * 100 + index + 1,
    customerId: id,
    type: 'LIVE',
    currencyCode: 'GBP',
    readyToTrade: true,
    createdDate: '2025-03-04T09:00:00.000Z',
    start: { deposit: 0 },
    ...account,
  })),
});
