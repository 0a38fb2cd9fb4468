import { logException } from '@/core/analytics/crashReporter';
import { deletePersistedAnswers } from '@/core/api/endpointPersistence';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import { showIntro } from '@/core/layout/tabs';
import { showAlert } from '@/core/ui/components/alerts';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { appArch } from '@/core/util/appArch';
import { pause } from '@/core/util/keepTrying';
import { reportError } from '@/core/util/reportError';
import { trustSession } from '@/core/util/session';
import { spawnSafe } from '@/core/util/spawnSafe';
import { Time, awaitBriefly } from '@/core/util/time';
import { clearCookies } from '@/platform/cookies';
import { selectNativeConfig } from '@/store/customer/appSlice';
import { getCustomerIsLoggedIn, setCustomerLoggedOut } from '@/store/customer/customer';
import { forgetOwedLogOut, getOwedLogOut, inSessionTurn, oweLogOut, storeLogIn } from '@/store/customer/storedLogIn';
import { heavyLoaderSlice } from './heavyLoader';
import { useLogoutDeviceById } from './useLogoutDeviceById';

type Step = () => void | Promise<unknown>;
const steps = new Set<Step>();
let logOuts = 0;

/** Runs at every real log-out, once the customer is forgotten. A renewal runs none of it. */
export function onLogOut(step: Step): () => void {
  steps.add(step);
  // At the start a log-out may come before the features are there: what they keep of the customer goes once they are.
  if (logOuts > 0 && !getCustomerIsLoggedIn()) spawnSafe('Log-out', step);
  return () => void steps.delete(step);
}

/** Says whether the customer has left since. */
export function watchForLogOut(): () => boolean {
  const before = logOuts;
  return () => before !== logOuts;
}

/** Forgets the customer on this device, whatever fails on the way, and shows the welcome screen. */
export async function forgetCustomer(): Promise<void> {
  logOuts++;
  // First of all what could bring the session back.
  const deletions = [storeLogIn(null, null), deletePersistedAnswers()];
  if (getCustomerIsLoggedIn()) setCustomerLoggedOut();
  appArch.emit('closeAllActionSheets', {});
  trustSession();
  // A session that was being renewed isn't wanted any more.
  dispatch(heavyLoaderSlice.actions.hide());
  showIntro({ andPasscodeLock: true });
  for (const outcome of await Promise.allSettled([...deletions, ...[...steps].map(async (step) => step())])) {
    if (outcome.status === 'rejected') reportError(outcome.reason, 'Log-out');
  }
  // The service needs them to end its session.
  if (!getOwedLogOut()) await clearCookies();
}

/** No new session can be had. Who had something on display would stand before the form without a word. */
export function forgetEndedSession(): void {
  const isInterrupted = getCustomerIsLoggedIn();
  void logOut();
  if (isInterrupted) showAlert(translate('HeavyLoader.ended'));
}

/** The customer leaves, or the app throws them out. Never rejects. */
export async function logOut({ removeDeviceTrust = false } = {}): Promise<void> {
  const answer = oweLogOut({ removeTrusted: removeDeviceTrust }).then(trySettling);
  await Promise.all([forgetCustomer(), answer]);
  void keepSettling();
}

const savings = new Set<Promise<void>>();

/** For what the customer has changed and the service is yet to be sent: who leaves waits for it, though not for long. */
export async function saveBeforeLeaving(saving: Promise<void>): Promise<void> {
  savings.add(saving);
  await saving.finally(() => savings.delete(saving));
}

/** At the customer's own wish. Who sees the form may close the app at once, or reload its page: by then nothing may bring them back. */
export async function leave(): Promise<void> {
  // On a full device only the deletion succeeds, and at once.
  await Promise.all([oweLogOut({ removeTrusted: false }), storeLogIn(null, null)]);
  if (savings.size > 0) await coverWhileSlow(awaitBriefly(Promise.allSettled(savings)));
  await logOut();
}

/** For a session turn, before anybody logs in. Rejects while the service doesn't take it. */
export async function settleLogOut(): Promise<void> {
  const owed = getOwedLogOut();
  if (!owed) return;
  const { deviceId } = getReduxState(selectNativeConfig);
  const result = await useLogoutDeviceById.execute({ path: { id: deviceId }, query: owed });
  if (!result.ok) {
    const { type, statusCode } = result.error;
    logException('Logout request failed', { team: 'shared', severity: 'warning', data: { deviceId, type, statusCode } });
    // Any other refusal means that there is no session to end.
    if ((statusCode ?? 500) >= 500) throw result.error;
  }
  // Also what the log-in of another tab may have left meanwhile.
  await storeLogIn(null, null);
  await clearCookies();
  await forgetOwedLogOut();
}

/** A failure has been reported by then. */
const trySettling = () => inSessionTurn(settleLogOut).catch(() => {});

let isSettling = false;
/** Until the service has taken the log-out that is owed. */
export async function keepSettling(): Promise<void> {
  if (isSettling) return;
  isSettling = true;
  for (let wait: number = Time.SECOND; getOwedLogOut(); wait = Math.min(2 * wait, Time.MINUTE)) {
    await pause(wait);
    await trySettling();
  }
  isSettling = false;
}
