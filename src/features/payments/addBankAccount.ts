import type { PayloadInput } from '@/core/api/endpointTypes';
import { translate } from '@/core/l10n/translate';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { createIntent } from '@/store/account/createIntent';
import { useAddBankAccount } from './addBankAccountEndpoint';
import { useGetSavedDepositMethods } from './depositEndpoints';
import { withSecondFactor } from './secondFactor';

type NewAccount = PayloadInput<(typeof useAddBankAccount)['endpoint']['route']['payload']>['body'];

const saved = { path: { category: 'deposit' } } as const;

/** Of what is sent the device keeps nothing: it needs no account number. */
const newBankAccounts = createIntent<null, SavedDepositMethod>({
  name: 'bank-account',
  describe: () => translate('NewBankAccount.subtitle'),
  async findTraces() {
    const methods = await useGetSavedDepositMethods.execute(saved, { staleAfterMs: 0 });
    return methods.ok ? methods.data.filter(({ type }) => type === 'BANK') : undefined;
  },
  onDone: (_, added) =>
    void useGetSavedDepositMethods.updateData(saved, (methods) => [added, ...methods.filter(({ id }) => id !== added.id)]),
});

/** The one way to name a bank account. Gives nothing when there is nothing to show; the customer knows why. */
export async function addBankAccount(account: NewAccount, isHere: () => boolean) {
  const press = await newBankAccounts.press(null, isHere);
  return press?.send(() => withSecondFactor(() => useAddBankAccount.execute({ body: account })));
}
