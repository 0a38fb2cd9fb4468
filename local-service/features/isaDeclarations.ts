import { useGetIsaDelayedPaymentsAmount } from '@/features/tax/isaDelayedPayments';
import { useRenewIsaTaxYearDeclaration } from '@/features/tax/renewIsaTaxYearDeclaration';
import type { Customer } from '../customers';
import type { Service } from '../service';

const WAITING = 250;
const declared = new WeakSet<Customer>();

/** This tax year. */
export const hasDeclared = (customer: Customer): boolean => declared.has(customer);

export function answerIsaDeclarations(service: Service): void {
  service.customers.push(iris);
  service.answer(useGetIsaDelayedPaymentsAmount, ({ customer }) => ({ amount: customer === iris && !hasDeclared(iris) ? WAITING : null }));
  service.answer(useRenewIsaTaxYearDeclaration, ({ customer }) => {
    if (customer === iris && !hasDeclared(iris)) {
      const [{ id: accountId, currencyCode: currency }] = iris.accounts as [Customer['accounts'][number]];
      service.ledger.write({ accountId, at: service.now(), kind: 'deposit', currency, cents: WAITING * 100 });
    }
    declared.add(customer);
  });
}

/** Paid into her ISA before she had renewed its declaration. */
const iris: Customer = {
  id: 50,
  uuid: '00000000-0000-4000-8000-000000000050',
  email: 'iris@example.com',
  password: 'Practice-1',
  dealer: 'KORAUK',
  firstName: 'Iris',
  lastName: 'Hale',
  phone: '+447911123456',
  countryCode: 'GB',
  accounts: [
    {
      id: 5001,
      customerId: 50,
      type: 'LIVE',
      tradingType: 'ISA',
      currencyCode: 'GBP',
      readyToTrade: true,
      createdDate: '2025-03-04T09:00:00.000Z',
      start: { deposit: 0 },
    },
  ],
};
