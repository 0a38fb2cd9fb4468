import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { logException } from '@/core/analytics/crashReporter';
import { PASSCODE_LAYER_ID, addLayer, setLayerStealsFocus } from '@/core/layout/layers';
import { getCurrentAppState, registerAppStatusChangeListener } from '@/core/util/appState';
import { startTiming } from '@/core/util/elapsed';
import { getIsPasscodeSuspended } from '@/core/util/passcodeSuspension';
import { spawnSafe } from '@/core/util/spawnSafe';
import { Time } from '@/core/util/time';
import { hideFromAppSwitcher } from '@/platform/screenCapture';
import { customerStateArch, getCustomerIsLoggedIn, getCustomerLoginType } from '@/store/customer/customer';
import { isSessionBeingRenewed } from '@/store/session/session';
import { loadEnabledBiometricTypes } from '../passcodeBiometrics';
import { passcodeSetScreen } from '../passcodeScreens';
import { getGracePeriod, hasBiometricsEnabled, hasPasscode, passcodeStorage, reloadPasscode } from '../passcodeStorage';
import { passcodeFailed, welcomeByPassword } from './attempts';
import { AuthenticateWithPasscode } from './AuthenticateWithPasscode';
import { type LockEvent, changeLock, getCover } from './lockStates';
import { isAuthenticateWithPasscodeOpen, useLockStore } from './lockStore';
import { getAttemptsLeft } from './passcodeRules';

const getLock = () => useLockStore.getState().lock;

let leftAt = 0;
let getAwayMs = () => 0;

const createReturn = (): LockEvent => ({
  type: 'return',
  // Somebody may have set the clock back.
  awayMs: Date.now() < leftAt ? Infinity : getAwayMs(),
  gracePeriodMs: getGracePeriod(),
  isSuspended: getIsPasscodeSuspended(),
});

/** The passcode is asked for, or will be once the lock hears that the app is back, which others may hear before it. */
export function isQuestionDue(): boolean {
  const lock = getLock() === 'left' ? changeLock('left', createReturn()) : getLock();
  return getCustomerIsLoggedIn() && getCover(lock, hasPasscode()) === 'question';
}

function change(event: LockEvent): void {
  const [before, lock] = [getLock(), changeLock(getLock(), event)];
  if (lock === 'left' && before !== 'left') [leftAt, getAwayMs] = [Date.now(), startTiming()];
  useLockStore.setState({ lock });
  drawCover(event.type === 'let-in');
}

/** For who has just given the passcode or the password, or chosen a new passcode. */
export function letIn(): void {
  // They may have been logged out while the phone looked at them.
  if (!getCustomerIsLoggedIn()) return;
  change({ type: 'let-in', isInFront: getCurrentAppState() !== 'background' });
}

let closeCover: ((animated: boolean) => void) | undefined;

/** Brings what lies over the app in line with the lock. */
export function drawCover(isAnimated = false): void {
  const cover = getCustomerIsLoggedIn() ? getCover(getLock(), hasPasscode()) : 'none';
  useLockStore.setState({ cover });
  if (cover !== 'none') {
    if (!closeCover) addCover();
    return;
  }
  const close = closeCover;
  closeCover = undefined;
  close?.(isAnimated);
}

/** What comes next for who has just answered the question. */
let goOn = () => {};
const onUnlocked = () => {
  letIn();
  goOn();
};

function addCover(): void {
  let layerId = '';
  const close = addLayer({
    component: AuthenticateWithPasscode,
    props: { onUnlocked },
    zIndex: 9,
    priority: { id: PASSCODE_LAYER_ID, schedule: false, importance: 'high' },
    transparent: true,
    animationConfig: { animation: { type: 'timing', config: { duration: 200 } } },
    shouldLayerStealFocusIfTopmost: true,
    onAdded: (id) => (layerId = id),
    onRemoved() {
      if (!layerId || closeCover !== close) return;
      closeCover = undefined;
      // Something has cleared all layers, which opens no lock.
      drawCover();
    },
  });
  closeCover = close;
  // The system may suspend the app while it is asked about sensors: the cover is there by then.
  void loadEnabledBiometricTypes().then((type) => {
    // A look at the phone ends this at once, so what lies beneath goes on.
    if (type && hasBiometricsEnabled()) setLayerStealsFocus(layerId, false);
  });
}

export const logQuestion = (properties: { sourceUI: string; showPasscodePrompterOnMount: boolean }): void =>
  AmplitudeLogger.logEvent('passcode-required', { ...properties, secondsInBackground: Math.round(getAwayMs() / Time.SECOND) });

function followApp(status: string): void {
  if (status === 'background') change({ type: 'leave' });
  // Another tab of the browser may have changed it, or removed it, for which it had to be typed there.
  if (status === 'active') void reloadPasscode().then(() => drawCover());
  if (status !== 'active' || getLock() !== 'left') return;
  const wasCovered = closeCover !== undefined;
  change(createReturn());
  if (!isAuthenticateWithPasscodeOpen()) return;
  const sourceUI = isSessionBeingRenewed() ? 'on-session-expired' : 'on-return-from-background';
  logQuestion({ sourceUI, showPasscodePrompterOnMount: false });
  if (!wasCovered) logException('The app was left without its cover', { team: 'customer-authentications' });
}

/** Nobody was there for too long, though the app stayed in front. False when it was locked before. */
export function lockUntouched(): boolean {
  if (getLock() !== 'open') return false;
  change({ type: 'leave' });
  change({ type: 'return', awayMs: Infinity, gracePeriodMs: 0, isSuspended: false });
  if (isAuthenticateWithPasscodeOpen()) logQuestion({ sourceUI: 'on-untouched', showPasscodePrompterOnMount: false });
  return true;
}

let showInAppSwitcher: (() => void) | undefined;
function followPasscode(): void {
  if (hasPasscode()) {
    showInAppSwitcher ??= hideFromAppSwitcher();
    // It may be needed without a network.
    AuthenticateWithPasscode.preload().catch(() => {});
  } else {
    showInAppSwitcher?.();
    showInAppSwitcher = undefined;
  }
}

async function followLogIn(): Promise<void> {
  // A stored log-in doesn't say who holds the phone.
  if (getCustomerLoginType() === 'with-token') {
    drawCover();
    // The app ended before it had logged them out.
    if (hasPasscode() && getAttemptsLeft() === 0) setTimeout(passcodeFailed);
    return;
  }
  letIn();
  const hadForgotten = await welcomeByPassword();
  if (hadForgotten)
    void passcodeSetScreen.open({ reason: 'create' }, { strategy: 'modal', modalLayerPriority: { schedule: true, importance: 'high' } });
}

/** Called once at start-up. */
export function startPasscodeLock(afterUnlocking: () => void): void {
  goOn = afterUnlocking;
  registerAppStatusChangeListener(followApp);
  customerStateArch.on('loggedIn', () => spawnSafe('Passcode after the log-in', followLogIn));
  customerStateArch.on('loggedOut', () => change({ type: 'log-out' }));

  customerStateArch.on('loggedIn', followPasscode);
  customerStateArch.on('loggedOut', followPasscode);
  passcodeStorage.subscribe('passcodeValues', followPasscode);
}
