/*
 * Adds a customer with two accounts to the service and answers requests to close. Two checks run
 * in order over the customer's live accounts, first for anything held or pending, then for
 * interest on a cash ISA. Only when both pass does the customer leave the service's list.
 */
import { useCloseAccount } from '@/store/session/useCloseAccount';
import { getCash } from '../accountSummaries';
import type { Account } from '../customers';
import { createNewcomer } from '../newcomers';
import { Refusal, type Service } from '../service';
import { getWithdrawals } from '../withdrawalRequests';
import { getIsAwaitingTransfer } from './transfers';

const refuse = (type: string) => new Refusal(409, { code: 'DeactivationException', context: { type } });

/** Who may close their accounts, and what has to be done before. */
export function answerClosing(service: Service): void {
  const ines = createNewcomer(121, 'Ines', 'Corlett', 'EQUITY');
  ines.accounts.push({ ...ines.accounts[0]!, id: 12102, tradingType: 'CASH_ISA' });
  service.customers.push(ines);

  service.answer(useCloseAccount, ({ customer }) => {
    const accounts = customer.accounts.filter(({ type }) => type === 'LIVE');
    // Somebody who still holds something has to sell it first; what comes later would find no account.
    const isInUse = (account: Account) =>
      getCash(service, account) !== 0 ||
      service.ledger.holdings(account.id).length > 0 ||
      getWithdrawals(account).some(({ status }) => status === 'UNDER_REVIEW' || status === 'ACTION_REQUIRED') ||
      getIsAwaitingTransfer(service, account);
    if (accounts.some(isInUse)) throw refuse('DeactivationNotPossible');
    // An account without a stored setting counts as earning interest, so it has to be switched off
    // explicitly before closing.
    const earnsInterest = accounts.some(
      ({ id, tradingType }) => tradingType === 'CASH_ISA' && (service.interestOnCash.get(id)?.enabled ?? true),
    );
    if (earnsInterest) throw refuse('CashIsaInterest');
    // Compares by identity, so `customer` must be the very object in the list.
    service.customers = service.customers.filter((other) => other !== customer);
  });
}
