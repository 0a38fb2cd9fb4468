import { translate } from '@/core/l10n/translate';
import { noteRefusal, wasPressedUnread } from '@/core/util/hastyPresses';
import { addToast } from './showToast';

let closeNotice: ReturnType<typeof addToast> = () => {};

/**
 * For what sends money, agrees to something or can't be undone. True: the press came before its customer could read what it does, and they
 * have been told. `hasJustSent`: one like it left a moment ago, and whoever pressed again would do it twice.
 */
export function refuseUnreadPress(hasJustSent = false): boolean {
  // It would be read as said of this press.
  closeNotice(false);
  if (!wasPressedUnread()) return false;
  noteRefusal();
  // What is to be read, and pressed again, stays in sight. Of what was just sent a banner tells at the top, and would cover this.
  closeNotice = addToast(translate(hasJustSent ? 'payments.sent.once' : 'payments.sent.unread'), { isAtTop: !hasJustSent });
  return true;
}
