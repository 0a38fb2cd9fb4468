import { translate } from '@/core/l10n/translate';
import { noteRefusal, wasPressedUnread } from '@/core/util/hastyPresses';
import { addToast } from './showToast';

let closeNotice: ReturnType<typeof addToast> = () => {};

/** For what sends money, agrees to something or can't be undone. True: the press came before its customer could read what it does, and they have been told. */
export function refuseUnreadPress(): boolean {
  // It would be read as said of this press.
  closeNotice(false);
  if (!wasPressedUnread()) return false;
  noteRefusal();
  // What is to be read, and pressed again, stays in sight.
  closeNotice = addToast(translate('payments.sent.unread'), { isAtTop: true });
  return true;
}
