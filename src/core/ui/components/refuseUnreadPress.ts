import { translate } from '@/core/l10n/translate';
import { noteRefusal, wasPressedUnread } from '@/core/util/hastyPresses';
import { showToast } from './showToast';

/** For what sends money, agrees to something or can't be undone. True: the press came before its customer could read what it does, and they have been told. */
export function refuseUnreadPress(): boolean {
  if (!wasPressedUnread()) return false;
  noteRefusal();
  showToast(translate('payments.sent.unread'));
  return true;
}
