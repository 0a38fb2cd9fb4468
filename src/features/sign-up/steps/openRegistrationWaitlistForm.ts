import { appArch } from '@/core/util/appArch';
import type { RegistrationWaitlistParams } from '../waitlist/registrationWaitlistFlyout';
import { signUpCountriesScreen } from './signUpScreens';

/** Resolves when it has closed. Only who left it without an answer goes on with the sign-up, for another country. */
export async function openRegistrationWaitlistForm(params: RegistrationWaitlistParams): Promise<void> {
  const didCancel = await new Promise<boolean>((resolve) => {
    const onClose = (hasCancelled = false) => resolve(hasCancelled);
    const onDidClose = (wasShown: boolean) => void (wasShown || resolve(true));
    appArch.emit('openFlyout', { name: 'registrationWaitlist', params: { ...params, shouldAvoidKeyboard: true, onClose, onDidClose } });
  });
  if (!didCancel) signUpCountriesScreen.closeAllModals();
}
