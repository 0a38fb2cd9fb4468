import { useGetIsaDelayedPaymentsAmount } from '@/features/tax/isaDelayedPayments';
import { useRenewIsaTaxYearDeclaration } from '@/features/tax/renewIsaTaxYearDeclaration';
import { createCustomer } from '../createCustomer';
import type { Account, Customer } from '../customers';
import type { Service } from '../service';
import { sendMessage } from './messages';

const WAITING = 250;
const declared = new WeakSet<Customer>();

/** An ISA takes it only from who has renewed their declaration. */
const AMOUNT_TO_DECLARE = 403;

/** Why their ISA doesn't take the amount, whatever is left of its allowance. */
export function getIsaRefusal(customer: Customer, amount: number): string | undefined {
  if (customer.countryCode !== 'GB') return 'FundIsaResidencyChanged';
  return (customer === iris || amount === AMOUNT_TO_DECLARE) && !declared.has(customer) ? 'IsaInactive' : undefined;
}

export function answerIsaDeclarations(service: Service): void {
  service.customers.push(iris);
  const [{ id: accountId, currencyCode: currency }] = iris.accounts as [Account];
  const amount = { amount: WAITING, currency };
  const navigation = { screen: 'isaDeclarationRenewal' };
  sendMessage(service, iris, 'isa-declaration-pending-deposit', { amount }, { accountId, type: 'alert', navigation });
  service.answer(useGetIsaDelayedPaymentsAmount, ({ customer }) => ({ amount: customer === iris && !declared.has(iris) ? WAITING : null }));
  service.answer(useRenewIsaTaxYearDeclaration, ({ customer }) => {
    if (customer === iris && !declared.has(iris)) {
      service.ledger.write({ accountId, at: service.now(), kind: 'deposit', currency, cents: WAITING * 100 });
    }
    declared.add(customer);
  });
}

/** Paid into her ISA before she had renewed its declaration. */
const iris = createCustomer(50, 'Iris', 'Hale', {}, [{ tradingType: 'ISA' }]);
