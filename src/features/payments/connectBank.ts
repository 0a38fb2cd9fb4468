import type { Translate } from '@/core/l10n/translate';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { useGetTrueLayerBankAccounts } from './depositEndpoints';
import { type TrueLayerAuth, executeTrueLayerAuth } from './executeTrueLayerAuth';

type Outcome =
  /** `only`: there is nothing to choose. One that was known before may be another bank's. */
  | { state: 'connected'; bankAccounts: readonly SavedDepositMethod[]; only?: SavedDepositMethod }
  /** By the bank, or because it has no account to show; for a text. */
  | { state: 'refused'; reason: string }
  /** The customer went elsewhere, or has been told what failed. */
  | { state: 'ended' };

/** Sends the customer to their bank, and asks the service what it then lets be seen. */
export async function connectBank(auth: TrueLayerAuth): Promise<Outcome> {
  const stamp = getSessionStamp();
  const reading = readAccounts();
  const authorisation = await executeTrueLayerAuth(auth);
  if (!isCurrentSession(stamp)) return { state: 'ended' };
  if (!authorisation.ok) {
    if (authorisation.error !== 'cancel') authorisation.error.handle();
    return { state: 'ended' };
  }
  const { authorised, refusalReason } = authorisation.data;
  const refused = { state: 'refused', reason: refusalReason ?? 'INTERNAL_ERROR' } as const;
  if (authorised === false) return refused;
  const outcome = await readConnectedAccounts();
  // Who went back without an answer never asked their bank for an account.
  if (outcome.state === 'refused' && !authorised) return refused;
  if (outcome.state !== 'connected') return outcome;
  const before = await reading;
  const isNew = ({ id, expired }: SavedDepositMethod) => before.ok && !before.data.some((old) => old.id === id && old.expired === expired);
  const { bankAccounts } = outcome;
  if (!authorised && !bankAccounts.some(isNew)) return refused;
  return { ...outcome, only: bankAccounts.length === 1 ? bankAccounts.find(isNew) : undefined };
}

/** Of every bank that has ever shown some. */
const readAccounts = () => useGetTrueLayerBankAccounts.execute({ query: { type: 'ALL' } }, { staleAfterMs: 0 });

/** What the customer's bank lets be seen by now. */
export async function readConnectedAccounts(): Promise<Outcome> {
  const stamp = getSessionStamp();
  const accounts = await readAccounts();
  if (!isCurrentSession(stamp)) return { state: 'ended' };
  if (!accounts.ok) {
    accounts.error.handle();
    return { state: 'ended' };
  }
  const bankAccounts = accounts.data;
  return bankAccounts.length > 0 ? { state: 'connected', bankAccounts } : { state: 'refused', reason: 'EMPTY_BANK_ACCOUNTS' };
}

export type ConnectionPurpose = 'deposit' | 'withdrawal';

export const getConnectionRefusalText = (reason: string, purpose: ConnectionPurpose, translate: Translate): string =>
  translate(
    purpose === 'deposit'
      ? [`payments.deposit.failed.${reason}`, 'payments.bank-account-authorisation.failed']
      : [`payments.withdraw.instant-banking.error.${reason}`, 'payments.withdraw.instant-banking.error.INTERNAL_ERROR'],
  ) ?? '';
