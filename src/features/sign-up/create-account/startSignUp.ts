import { type LoaderId, withLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import { onCustomerReset } from '@/core/util/session';
import { followPress } from '@/core/util/unansweredPresses';
import { getCustomerEmail } from '@/store/customer/customer';
import { checkAreRegistrationsEnabled } from '../registrationWaitlist';
import { useGetSignUpWaitListData } from '../signUpEndpoints';
import { signUpCountriesScreen } from './signUpScreens';
import { useSignUpStore } from './signUpStore';

/** Of the sign-up on display: an earlier one that closes leaves it alone. */
let current: object | undefined;

export async function startSignUp({ token, sourceUI, loader }: { token?: string; sourceUI: string; loader?: LoaderId }): Promise<void> {
  const open = async () => {
    if (!(await followPress(() => (token === undefined ? canRegister() : takeInvitation(token))))) return;
    const { reset, setIsOpen } = useSignUpStore.getState();
    // Who follows an invitation begins anew.
    signUpCountriesScreen.closeAllModals();
    // A slow log-in may still come through: the next step would open another account for that customer.
    const stop = onCustomerReset(signUpCountriesScreen.closeAllModals);
    current = stop;
    const end = () => {
      stop();
      if (current === stop) reset();
    };
    const result = await signUpCountriesScreen.open(
      { sourceUI, titleConfig: { scrollTitle: translate('Country.title') } },
      // Nobody after them finds what they typed.
      { strategy: 'modal', onModalWillOpen: () => setIsOpen(true), onModalDidClose: end },
    );
    if (!result.ok) end();
  };
  await (loader ? withLoader(loader, open) : open());
}

async function canRegister(): Promise<boolean> {
  const areEnabled = await checkAreRegistrationsEnabled(getCustomerEmail());
  if (!areEnabled.ok) areEnabled.error.handle();
  return areEnabled.ok && areEnabled.data;
}

async function takeInvitation(token: string): Promise<boolean> {
  const invitation = await useGetSignUpWaitListData.execute({ path: { token } });
  if (invitation.ok) {
    const { reset, setWaitListToken } = useSignUpStore.getState();
    reset();
    setWaitListToken(token);
  } else invitation.error.handle();
  return invitation.ok;
}
