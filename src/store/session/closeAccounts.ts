import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { closeAccountLoader, withLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import { suspendWebSocket } from '@/core/socket/connection';
import { closeAllAlerts, showAlert } from '@/core/ui/components/alerts';
import { getAccountType } from '@/store/customer/customer';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { expireStoredLogIn, oweLogOut } from '@/store/customer/storedLogIn';
import { logOut } from './logOut';
import { reLogIn } from './session';
import { useCloseAccount } from './useCloseAccount';

const showAndWait = (title: string | undefined, message: string): Promise<void> =>
  new Promise((resolve) => showAlert({ title, message, onWillClose: resolve }));

/** No answer came. Whoever is still let in has their accounts for now: they may yet be closed. */
async function showWhetherClosed(): Promise<void> {
  const isLoggedIn = await reLogIn();
  // It says more than that the session has ended.
  if (!isLoggedIn) closeAllAlerts();
  showAlert({
    title: translate(isLoggedIn ? 'Error.noAnswer' : 'close-account.logged-out.title'),
    message: translate('close-account.no-answer'),
  });
}

/** Closes all of the customer's accounts, and logs them out once they have read so. */
export async function closeAccounts(): Promise<void> {
  const isPractice = getAccountType() === 'DEMO';
  const resumeWebSocket = suspendWebSocket('close-account');
  try {
    const result = await withLoader(closeAccountLoader, async () => {
      // A refusal lists them.
      await retrieveCustomerAccounts();
      // Should the app be closed before the answer, the next start asks whether they are still there.
      await expireStoredLogIn();
      return useCloseAccount.execute({});
    });
    if (!result.ok) {
      resumeWebSocket();
      return isOutcomeUnknown(result.error) ? await showWhetherClosed() : result.error.handle();
    }
    // Who reads it may close the app, or reload its page: nothing may bring them back.
    await oweLogOut({ removeTrusted: false });
    const title = translate('close-account.success.title');
    await (isPractice ? showAndWait(undefined, title) : showAndWait(title, translate('close-account.success.description')));
    await logOut();
  } finally {
    resumeWebSocket();
  }
}
