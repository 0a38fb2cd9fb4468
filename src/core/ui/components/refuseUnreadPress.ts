import { translate } from '@/core/l10n/translate';
import { getWindowDimensions } from '@/core/layout/windowMetrics';
import { getLastTouch, noteRefusal, wasPressedUnread } from '@/core/util/hastyPresses';
import { addToast } from './showToast';

/** From the bottom edge to the middle of a page's main button, at most: the notice stands above it. */
const MAIN_BUTTON_HEIGHT = 90;

let closeNotice: ReturnType<typeof addToast> = () => {};

/** For what sends money, agrees to something or can't be undone. True: the press came before its customer could read what it does, and they have been told. */
export function refuseUnreadPress(): boolean {
  // It would be read as said of this press.
  closeNotice(false);
  if (!wasPressedUnread()) return false;
  noteRefusal();
  // What is to be pressed again stays in sight.
  const isAtTop = getWindowDimensions().height - (getLastTouch()?.y ?? Infinity) > MAIN_BUTTON_HEIGHT;
  closeNotice = addToast(translate('payments.sent.unread'), { isAtTop });
  return true;
}
