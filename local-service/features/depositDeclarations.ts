/*
 * Asks KORA customers where a large deposit comes from, and remembers by account whether they have
 * said so. The deposit check calls isDeclarationRequired, and noteDeclaration ends the demand for
 * that account. answerDepositDeclarations adds one customer whose declaration is still open and
 * answers the app's calls about it.
 */
import { DepositDeclarationOriginSchema } from '@/features/payments/depositDeclaration';
import {
  useFillDepositDeclaration,
  useGetDepositDeclarationDetails,
  useGetDepositDeclarationState,
} from '@/features/payments/depositDeclarationEndpoints';
import { paymentsWsClient } from '@/features/payments/paymentsWsClient';
import { createCustomer } from '../createCustomer';
import type { Account, Customer } from '../customers';
import type { Service } from '../service';

/**
 * Exactly 2000 still passes, because only a larger amount needs a declaration.
 */
const LIMIT = 2000;
const filled = new WeakSet<Account>();

/** From this dealer's customers, who say where a large deposit comes from. */
export const isDeclarationRequired = ({ dealer }: Customer, account: Account, amount: number): boolean =>
  dealer === 'KORA' && amount > LIMIT && !filled.has(account);

/** Whether it was sent alone or with the money. */
export const noteDeclaration = (account: Account): void => void filled.add(account);

export function answerDepositDeclarations(service: Service): void {
  service.customers.push(rolf);
  const [account] = rolf.accounts as [Account];
  // 350,000 cents are the 3,500 that the details below report as the deposit.
  service.ledger.write({ accountId: account.id, at: service.now(), kind: 'deposit', currency: 'EUR', cents: 350_000 });

  // Only this one account can be UNFILLED. Any other reads FILLED, even without a declaration.
  service.answer(useGetDepositDeclarationState, ({ account: { id }, account: own }) => ({
    accountId: id,
    status: own === account && !filled.has(own) ? ('UNFILLED' as const) : ('FILLED' as const),
  }));
  service.answer(useGetDepositDeclarationDetails, ({ account: own }) => ({
    depositAmount: filled.has(own) ? null : 3500,
    limit: LIMIT,
    limitCurrency: own.currencyCode,
    origins: DepositDeclarationOriginSchema.options,
    periodInDays: 30,
  }));
  service.answer(useFillDepositDeclaration, ({ account: own, customer }) => {
    // Noted before the event goes out, so an app that asks again on hearing it already gets
    // FILLED.
    noteDeclaration(own);
    service.socket.emitToCustomer(customer.id, paymentsWsClient, 'deposit-declaration-updates', { status: 'FILLED' });
  });
}

/** Has sent more by bank transfer than he may without saying where it comes from. */
const rolf = createCustomer(49, 'Rolf', 'Ekdal', { dealer: 'KORA', countryCode: 'DE' }, [{ tradingType: 'EQUITY', currencyCode: 'EUR' }]);
