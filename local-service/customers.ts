import type { Dealer, SubSystem } from '@/core/schemas/accountKinds';

export type Account = {
  id: number;
  customerId: number;
  type: SubSystem;
  tradingType: 'EQUITY' | 'CFD' | 'ISA' | 'CASH_ISA' | 'SIPP' | 'CRYPTO';
  currencyCode: string;
  readyToTrade: boolean;
  createdDate: string;
};

export type Customer = {
  id: number;
  uuid: string;
  email: string;
  password: string;
  dealer: Dealer;
  firstName: string;
  lastName: string;
  countryCode: string;
  accounts: Account[];
  /** The one that the next log-in opens. */
  lastAccountId?: number;
};

const createdDate = '2025-03-04T09:00:00.000Z';

/** Whom to log in as: one customer for each situation that matters. The README lists them. */
export function createCustomers(): Customer[] {
  const customer = (
    id: number,
    firstName: string,
    lastName: string,
    { dealer = 'KORAUK', countryCode = 'GB', ...rest }: Partial<Customer>,
    accounts: Omit<Account, 'id' | 'customerId' | 'createdDate'>[],
  ): Customer => ({
    id,
    uuid: `00000000-0000-4000-8000-${String(id).padStart(12, '0')}`,
    email: `${firstName.toLowerCase()}@example.com`,
    password: 'Practice-1',
    dealer,
    firstName,
    lastName,
    countryCode,
    ...rest,
    accounts: accounts.map((account, index) => ({ ...account, id: id * 100 + index + 1, customerId: id, createdDate })),
  });

  return [
    customer(1, 'Ada', 'Marlowe', {}, [
      { type: 'LIVE', tradingType: 'EQUITY', currencyCode: 'GBP', readyToTrade: true },
      { type: 'LIVE', tradingType: 'ISA', currencyCode: 'GBP', readyToTrade: true },
      { type: 'DEMO', tradingType: 'EQUITY', currencyCode: 'GBP', readyToTrade: true },
    ]),
  ];
}
