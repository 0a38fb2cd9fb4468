import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { getAccountNameByTradingType } from '@/core/l10n/specificTranslate';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import type { Result } from '@/core/util/result';
import { getSessionCertainty, getSessionStamp, isCurrentCustomer, isCurrentSession } from '@/core/util/session';
import { getAccountTradingType } from '../customer/customer';

export function getAccountName(): string {
  const tradingType = getAccountTradingType();
  return tradingType ? getAccountNameByTradingType(tradingType) : '';
}

/**
 * Call it before a write. What it returns takes the answer, and says whether another account is open by then: its customer has been told
 * there of what wasn't done, and nothing on display says more about it. `failed`: of several, those that the answer names.
 */
export function watchForLeaving(action: string, subject?: string) {
  const session = getSessionStamp();
  const title = translate('payments.sent.of-account', { what: [action, subject].filter(Boolean).join(': '), account: getAccountName() });
  return async (answer: Result<unknown, Parameters<typeof isOutcomeUnknown>[0]>, failed: readonly string[] = []): Promise<boolean> => {
    // A change that is under way would close the message.
    await getSessionCertainty();
    if (isCurrentSession(session)) return false;
    const isUnclear = answer.ok ? failed.length > 0 : isOutcomeUnknown(answer.error);
    if (isCurrentCustomer(session) && (isUnclear || !answer.ok))
      showAlert({ title, message: translate(isUnclear ? 'payments.sent.unclear' : 'payments.sent.too-late'), staysOnTop: true });
    return true;
  };
}
