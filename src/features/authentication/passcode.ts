import { notBuilt } from '@/core/util/notBuilt';

/** Asks for the passcode, unless the customer has none or was away for a moment only. The first request after a cold start always asks. */
export const authenticateWithPasscode = (_request: { showPasscodePrompterOnMount: boolean; sourceUI: string }): void =>
  notBuilt('the passcode lock');

/** True when an answer of the lock is coming. */
export const shouldAwaitPasscodeVerification = (): boolean => notBuilt('the passcode lock', false);

/** Resolves with the next answer, right or wrong. */
export const waitForPasscodeVerification = (): Promise<void> => notBuilt('the passcode lock', Promise.resolve());

/** The customer must set a passcode now. */
export const shouldMandatePasscode = (): boolean => notBuilt('the mandatory passcode', false);
export const mandatePasscode = (): void => notBuilt('the mandatory passcode');

/** Moves a passcode that an older version kept for the whole app to the customer. Repeating it does no harm. */
export const migratePasscodeFromAppToCustomerBound = (): Promise<void> => notBuilt('the migration of older passcodes', Promise.resolve());
