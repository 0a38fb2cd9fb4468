import { notBuilt } from '@/core/util/notBuilt';

/** Warns a customer whose password is known to have leaked. */
export const checkVulnerablePassword = (_trigger: 'onLogin' | 'onReturnFromBackground'): Promise<void> =>
  notBuilt('the warning of a leaked password', Promise.resolve());
