import type { PayloadInput } from '@/core/api/endpointTypes';
import { translate } from '@/core/l10n/translate';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { createIntent } from '@/store/intents/createIntent';
import type { Trace } from '@/store/intents/evidence';
import { useAddBankAccount } from './addBankAccountEndpoint';
import { removeDelimiters } from './bank-account/bankAccountValidations';
import { useGetSavedDepositMethods } from './depositEndpoints';
import { withSecondFactor } from './secondFactor';

type NewAccount = PayloadInput<(typeof useAddBankAccount)['endpoint']['route']['payload']>['body'];

const saved = { path: { category: 'deposit' } } as const;

const LAST_DIGITS = -4;

/** Lists name an account by its last digits, if at all. */
function readName(name: string, ending: string): Trace['says'] {
  if (name.endsWith(ending)) return 'done';
  return /\d{4}$/.test(name) ? 'nothing' : 'perhaps';
}

/** Of the account number the device keeps no more than is on display. */
const newBankAccounts = createIntent<{ ending: string }, SavedDepositMethod>({
  name: 'bank-account',
  describe: () => translate('NewBankAccount.subtitle'),
  async findTraces({ ending }) {
    const methods = await useGetSavedDepositMethods.execute(saved, { staleAfterMs: 0 });
    if (!methods.ok) return undefined;
    const accounts = methods.data.filter(({ type }) => type === 'BANK');
    return accounts.map((account) => ({ id: account.id, says: readName(account.name, ending), found: account }));
  },
  onDone: (_, added) =>
    void useGetSavedDepositMethods.updateData(saved, (methods) => [added, ...methods.filter(({ id }) => id !== added.id)]),
});

/** The one way to name a bank account. Gives nothing when there is nothing to show; the customer knows why. */
export async function addBankAccount(account: NewAccount, isHere: () => boolean) {
  const sent = { ending: removeDelimiters(account.iban).toUpperCase().slice(LAST_DIGITS) };
  return newBankAccounts.attempt(sent, isHere, ({ send }) =>
    withSecondFactor(() => send(() => useAddBankAccount.execute({ body: account }))),
  );
}
