import { notBuilt } from '@/core/util/notBuilt';

/** Asks the customer whether a log-in on another device is theirs. */
export const checkFor2FATrustedDeviceConfirmation = (): Promise<void> => notBuilt('confirming log-ins of other devices', Promise.resolve());
