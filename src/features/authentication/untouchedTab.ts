import { translate } from '@/core/l10n/translate';
import { ROOT_LAYER_ID, getTopmostLayer } from '@/core/layout/layers';
import { closeAllAlerts, showAlert } from '@/core/ui/components/alerts';
import { getCurrentAppState, registerAppStatusChangeListener } from '@/core/util/appState';
import { startTiming } from '@/core/util/elapsed';
import { getIsPasscodeSuspended } from '@/core/util/passcodeSuspension';
import { Time } from '@/core/util/time';
import { openTabChannel } from '@/platform/otherTabs';
import { isInTheMiddle, listenToInput } from '@/platform/presence';
import { customerStateArch, getCustomerIsLoggedIn } from '@/store/customer/customer';
import { logOut } from '@/store/session/logOut';
import { lockUntouched } from './lock/passcodeLock';
import { getGracePeriod, hasPasscode } from './passcodeStorage';

const CHECK_INTERVAL = 5 * Time.SECOND;
/** Who reads touches nothing for a while. */
const LEAST_BEFORE_LOCK = Time.MINUTE;
/** A log-out costs more than a lock: it comes later, and is announced. */
const BEFORE_LOG_OUT = 5 * Time.MINUTE;
const WARNING = Time.MINUTE;
/** For who is at their bank, say, or reads a document. */
const IN_THE_MIDDLE = 15 * Time.MINUTE;

let getUntouchedMs = startTiming();
/** Of the log-out that was announced. */
let announced: number | undefined;

function touch(): void {
  getUntouchedMs = startTiming();
  announced = undefined;
}

function getLimit(): number {
  if (hasPasscode()) return Math.max(getGracePeriod(), isInTheMiddle() ? IN_THE_MIDDLE : LEAST_BEFORE_LOCK);
  return isInTheMiddle() || getTopmostLayer()?.id !== ROOT_LAYER_ID ? IN_THE_MIDDLE : BEFORE_LOG_OUT;
}

function check(): void {
  if (!getCustomerIsLoggedIn() || getCurrentAppState() !== 'active' || getIsPasscodeSuspended()) return;
  const untouchedMs = getUntouchedMs();
  const limit = announced ?? getLimit();
  if (hasPasscode()) {
    if (untouchedMs >= limit) lockUntouched();
  } else if (untouchedMs >= limit) {
    closeAllAlerts({ leavesUnread: true });
    void logOut();
    showAlert({ title: translate('passcode.untouched.title'), message: translate('passcode.untouched.message') });
  } else if (announced === undefined && untouchedMs >= limit - WARNING) {
    announced = limit;
    showAlert({ title: translate('passcode.untouched.warning.title'), message: translate('passcode.untouched.warning.message') });
  }
}

/** A computer's screen stays on when its owner has walked away: a tab that nobody touches counts as left. Called once at start-up. */
export function watchUntouchedTab(): void {
  if (!listenToInput) return;
  const takeInput = () => {
    // Whoever wakes the computer isn't let in by that.
    check();
    touch();
  };
  const tellOtherTabs = openTabChannel(takeInput, 'input');
  listenToInput(() => {
    if (getUntouchedMs() < Time.SECOND) return;
    takeInput();
    tellOtherTabs(null);
  });
  customerStateArch.on('loggedIn', touch);
  // How long it was away is the lock's own question.
  registerAppStatusChangeListener(touch);
  setInterval(check, CHECK_INTERVAL);
}
