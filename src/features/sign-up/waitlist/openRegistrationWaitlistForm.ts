import { signUpCountriesScreen } from '../create-account/signUpScreens';
import { type RegistrationWaitlistParams, registrationWaitlistFlyout } from './registrationWaitlistFlyout';

/** Resolves when it has closed. Only who left it without an answer goes on with the sign-up, for another country. */
export async function openRegistrationWaitlistForm(params: RegistrationWaitlistParams): Promise<void> {
  const didCancel = await new Promise<boolean>((resolve) => {
    const onClose = (hasCancelled = false) => resolve(hasCancelled);
    void registrationWaitlistFlyout.open({ ...params, onClose }).then((isShown) => isShown || resolve(true));
  });
  if (!didCancel) signUpCountriesScreen.closeAllModals();
}
