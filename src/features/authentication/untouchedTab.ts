import { translate } from '@/core/l10n/translate';
import { ROOT_LAYER_ID, getTopmostLayer } from '@/core/layout/layers';
import { closeAllAlerts, showAlert } from '@/core/ui/components/alerts';
import { getCurrentAppState, registerAppStatusChangeListener } from '@/core/util/appState';
import { getIsPasscodeSuspended } from '@/core/util/passcodeSuspension';
import { Time } from '@/core/util/time';
import { getLastInputAt, isInTheMiddle, keepLastInputAt, listenToInput } from '@/platform/presence';
import { customerStateArch, getCustomerIsLoggedIn } from '@/store/customer/customer';
import { logOut } from '@/store/session/logOut';
import { lockUntouched } from './lock/passcodeLock';
import { getGracePeriod, hasPasscode } from './passcodeStorage';

const CHECK_INTERVAL = 5 * Time.SECOND;
/** Who reads, or watches a chart, touches nothing for a while. */
const BEFORE_END = 5 * Time.MINUTE;
/** Who has no passcode is logged out, which costs more than a lock: it is announced. */
const WARNING = Time.MINUTE;
/** For who has typed something, or reads a document. */
const IN_THE_MIDDLE = 15 * Time.MINUTE;
/** For who is in another tab: at their bank, say. */
const ELSEWHERE = 30 * Time.MINUTE;

/** How long nobody may touch anything, by all that was open since somebody last did: the mouse may just have left a document. */
let allowance = 0;
let isWarned = false;
let closeWarning = () => {};
let lastInputAt = 0;

/** In whichever tab. */
function followInput(): void {
  if (lastInputAt === getLastInputAt()) return;
  lastInputAt = getLastInputAt();
  allowance = 0;
  isWarned = false;
  closeWarning();
}

function touch(): void {
  keepLastInputAt(Date.now());
  followInput();
}

function getAllowance(): number {
  if (getCurrentAppState() !== 'active') return ELSEWHERE;
  if (isInTheMiddle() || (!hasPasscode() && getTopmostLayer()?.id !== ROOT_LAYER_ID)) return IN_THE_MIDDLE;
  return BEFORE_END;
}

function warn(): void {
  isWarned = true;
  showAlert({
    title: translate('passcode.untouched.warning.title'),
    message: translate('passcode.untouched.warning.message'),
    about: {
      subscribe(listener) {
        closeWarning = listener;
        return () => void (closeWarning = () => {});
      },
      isThere: () => isWarned,
    },
  });
}

/** Whether that was the end of somebody's visit. */
function check(): boolean {
  if (!getCustomerIsLoggedIn()) return false;
  // An outside service is looking at them, or they choose a photo.
  if (getIsPasscodeSuspended()) touch();
  followInput();
  const untouchedMs = Date.now() - lastInputAt;
  const isInFront = getCurrentAppState() === 'active';
  // The warning lies over the page, and is no reason to wait.
  if (!isWarned || !isInFront) allowance = Math.max(allowance, getAllowance());
  // How long it was away is the lock's own question.
  if (hasPasscode()) return isInFront && untouchedMs >= Math.max(allowance, getGracePeriod()) && lockUntouched();
  if (untouchedMs >= allowance) {
    closeAllAlerts({ leavesUnread: true });
    void logOut();
    showAlert({ title: translate('passcode.untouched.title'), message: translate('passcode.untouched.message') });
    return true;
  }
  if (!isWarned && isInFront && untouchedMs >= allowance - WARNING) warn();
  return false;
}

/** Whoever wakes the computer, or comes to a tab that was left, isn't let in by that. */
const takeInput = () => void (check() || touch());

/** A computer's screen stays on when its owner has walked away: a tab that nobody touches counts as left. Called once at start-up. */
export function watchUntouchedTab(): void {
  if (!listenToInput) return;
  touch();
  listenToInput(() => {
    // Somebody may have set the clock back.
    if (Math.abs(Date.now() - getLastInputAt()) >= Time.SECOND) takeInput();
  });
  customerStateArch.on('loggedIn', touch);
  registerAppStatusChangeListener((status) => (status === 'active' ? takeInput() : check()));
  setInterval(check, CHECK_INTERVAL);
}
