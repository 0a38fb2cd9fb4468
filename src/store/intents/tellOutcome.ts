import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { getSessionCertainty, getSessionStamp, isCurrentSession } from '@/core/util/session';
import { thisRun } from '@/platform/appRuns';
import {
  type Intent,
  changeIntents,
  getIntent,
  getIntents,
  isOfCurrentAccount,
  isOfCurrentCustomer,
  subscribeToIntents,
} from './intentRecords';

// What became of an intent is told until its customer has read it: after a log-out, in another account, and by the next run too.

/** In another account the message also says which one it is about. */
export const getTitle = (intent: Intent): string =>
  isOfCurrentAccount(intent) ? intent.what : translate('payments.sent.of-account', { what: intent.what, account: intent.accountName });

const onDisplay = new Set<string>();

/** In every tab, until it is read in one: nobody knows which of them the customer looks at next. */
export function tellUnread(): void {
  // Over the account that is being opened, it would seem to be about that one.
  const certainty = getSessionCertainty();
  if (certainty) return void certainty.then(tellUnread);
  for (const intent of getIntents()) {
    const { id, unread } = intent;
    if (!unread || !isOfCurrentCustomer(intent) || onDisplay.has(id)) continue;
    const session = getSessionStamp();
    let isRead = false;
    const read = () => {
      isRead = true;
      const isIt = (each: Intent) => each.id === id && each.unread === unread;
      void changeIntents((intents) => intents.map((each) => (isIt(each) ? { ...each, unread: undefined } : each))).then(showNext);
    };
    const showNext = () => {
      onDisplay.delete(id);
      tellUnread();
    };
    onDisplay.add(id);
    showAlert({
      title: getTitle(intent),
      message: unread,
      buttons: [{ text: translate('UIControls.OK'), onPress: read }],
      staysOnTop: true,
      about: { subscribe: subscribeToIntents, isThere: () => getIntent(id)?.unread !== undefined },
      onWillClose() {
        if (isRead) return;
        // A change of account closes all that is open, read or not.
        if (isCurrentSession(session)) read();
        else showNext();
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
