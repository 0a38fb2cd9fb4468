import { useGetIsaDelayedPaymentsAmount } from '@/features/tax/isaDelayedPayments';
import { useRenewIsaTaxYearDeclaration } from '@/features/tax/renewIsaTaxYearDeclaration';
import { createCustomer } from '../createCustomer';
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
const iris = createCustomer(50, 'Iris', 'Hale', {}, [{ tradingType: 'ISA' }]);
