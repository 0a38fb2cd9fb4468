import type { OpenOptions } from '@/core/layout/screenProps';
import { notBuilt } from '@/core/util/notBuilt';

let isResettingPasswordWhileLoggedIn = false;

export const PasswordRecovery = {
  /** Asks for the e-mail address that the link to a new password goes to. */
  open: (_params: { sourceUI: string; prefilledEmail?: string; allowInput?: boolean }): void => notBuilt('the password recovery'),
  setIsResettingPasswordWhileLoggedIn: (isResetting: boolean): void => void (isResettingPasswordWhileLoggedIn = isResetting),
  getIsResettingPasswordWhileLoggedIn: (): boolean => isResettingPasswordWhileLoggedIn,
};

/** Opened by the link, whose token stands for the customer. */
export const passwordRecoveryResetPasswordScreen = {
  open: async (_params: { token: string }, _options?: OpenOptions): Promise<void> => notBuilt('the password recovery'),
};
