import type { Translate } from '@/core/l10n/translate';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { useGetTrueLayerBankAccounts } from './depositEndpoints';
import { type TrueLayerAuth, executeTrueLayerAuth } from './executeTrueLayerAuth';

type Outcome =
  | { state: 'connected'; bankAccounts: [SavedDepositMethod, ...SavedDepositMethod[]] }
  /** By the bank, or because it has no account to show; for a text. */
  | { state: 'refused'; reason: string }
  /** The customer went elsewhere, or has been told what failed. */
  | { state: 'ended' };

/** Sends the customer to their bank, and asks the service what it then lets be seen. */
export async function connectBank(auth: TrueLayerAuth): Promise<Outcome> {
  const stamp = getSessionStamp();
  const authorisation = await executeTrueLayerAuth(auth);
  if (!isCurrentSession(stamp)) return { state: 'ended' };
  if (!authorisation.ok) {
    if (authorisation.error !== 'cancel') authorisation.error.handle();
    return { state: 'ended' };
  }
  const { authorised, refusalReason } = authorisation.data;
  return authorised ? readConnectedAccounts() : { state: 'refused', reason: refusalReason ?? 'INTERNAL_ERROR' };
}

/** What the customer's bank lets be seen by now. */
export async function readConnectedAccounts(): Promise<Outcome> {
  const stamp = getSessionStamp();
  const accounts = await useGetTrueLayerBankAccounts.execute({ query: { type: 'ALL' } }, { staleAfterMs: 0 });
  if (!isCurrentSession(stamp)) return { state: 'ended' };
  if (!accounts.ok) {
    accounts.error.handle();
    return { state: 'ended' };
  }
  const [first, ...others] = accounts.data;
  return first ? { state: 'connected', bankAccounts: [first, ...others] } : { state: 'refused', reason: 'EMPTY_BANK_ACCOUNTS' };
}

export type ConnectionPurpose = 'deposit' | 'withdrawal';

export const getConnectionRefusalText = (reason: string, purpose: ConnectionPurpose, translate: Translate): string =>
  translate(
    purpose === 'deposit'
      ? [`payments.deposit.failed.${reason}`, 'payments.bank-account-authorisation.failed']
      : [`payments.withdraw.instant-banking.error.${reason}`, 'payments.withdraw.instant-banking.error.INTERNAL_ERROR'],
  ) ?? '';
