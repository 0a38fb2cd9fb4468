/*
 * Asks the service for the password's status and opens or closes the warning by the answer.
 */
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { useCheckPasswordStatus } from '../vulnerablePasswordCheck';
import { vulnerablePasswordScreen } from '../vulnerablePasswordScreens';

/** Warns a customer whose password is known to have leaked. */
export async function checkVulnerablePassword(triggerEvent: 'onLogin' | 'onReturnFromBackground'): Promise<void> {
  // Taken before the request: if the session has changed by the time the answer comes, it concerns
  // somebody else's password and must neither open nor close anything.
  const stamp = getSessionStamp();
  const status = await useCheckPasswordStatus.execute({});
  if (!isCurrentSession(stamp)) return;
  if (!status.ok || !status.data.leaked) return vulnerablePasswordScreen.closeAllModals();
  void vulnerablePasswordScreen.open(
    { triggerEvent },
    {
      strategy: 'modal',
      behaviour: 'reset',
      modalLayerPriority: { schedule: 'when-free', importance: 'normal', id: 'vulnerable-password' },
    },
  );
}
