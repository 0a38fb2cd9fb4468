import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

type OnClose = (didCancel?: boolean) => void;

export type RegistrationWaitlistParams =
  | {
      type: 'input';
      prefilledEmail?: string;
      selectedCountryCode?: string;
      /** It opens again to say that it worked. */
      shouldCloseOnSuccessWithoutDisplayingSuccessState?: boolean;
      onClose?: OnClose;
    }
  | { type: 'invitation-country-mismatch'; selectedCountryCode: string; invitationCountryCode?: string; onClose?: OnClose };

export const registrationWaitlistFlyout = registerFlyout<RegistrationWaitlistParams>({
  id: 'registrationWaitlist',
  shouldAvoidKeyboard: true,
  header: {},
  getLabel: (translate) => translate('registration-waitlist.label'),
  content: lazy(() => import('./RegistrationWaitlistForm').then((module) => module.RegistrationWaitlistForm)),
});
