import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { thisRun } from '@/platform/appRuns';
import {
  type Intent,
  getIntent,
  getIntents,
  isOfCurrentAccount,
  isOfCurrentCustomer,
  putIntent,
  subscribeToIntents,
} from './intentRecords';

// What became of an intent is told until its customer has read it: after a log-out, in another account, and by the next run too.

/** In another account the message also says which one it is about. */
export const getTitle = (intent: Intent): string =>
  isOfCurrentAccount(intent) ? intent.what : translate('payments.sent.of-account', { what: intent.what, account: intent.accountName });

const onDisplay = new Set<string>();

export function tellUnread(): void {
  for (const intent of getIntents()) {
    const { id, unread, run } = intent;
    if (!unread || run !== thisRun || !isOfCurrentCustomer(intent) || onDisplay.has(id)) continue;
    const session = getSessionStamp();
    let isRead = false;
    const read = () => {
      isRead = true;
      void putIntent({ ...intent, unread: undefined });
    };
    onDisplay.add(id);
    showAlert({
      title: getTitle(intent),
      message: unread,
      buttons: [{ text: translate('UIControls.OK'), onPress: read }],
      staysOnTop: true,
      onWillClose() {
        onDisplay.delete(id);
        if (isRead) return;
        // A change of account closes all that is open, read or not.
        if (isCurrentSession(session)) read();
        else tellUnread();
      },
    });
  }
}

/** Gives way to what tells the end: to `tellEnd`, where nothing else does. */
export function tellThatItIsOpen(intent: Intent, text?: 'payments.sent.not-there-yet', tellEnd?: () => void): void {
  const key = `open ${intent.id}`;
  if (onDisplay.has(key)) return;
  onDisplay.add(key);
  showAlert({
    title: getTitle(intent),
    message: translate(text ?? (intent.run === thisRun ? 'payments.sent.no-answer-yet' : 'payments.sent.elsewhere')),
    staysOnTop: true,
    about: { subscribe: subscribeToIntents, isThere: () => getIntent(intent.id)?.state === 'sent' },
    onWillClose() {
      onDisplay.delete(key);
      if (getIntent(intent.id)?.state !== 'sent') tellEnd?.();
    },
  });
}
