import type { AccountProgressStep } from '@/core/schemas/accountProgress';

/** Pies begin with money. Where the step can't be read, asking for them harms nobody. */
export const extractCanFetchPies = (stepName: AccountProgressStep['name'] | undefined, hasFailed: boolean): boolean =>
  hasFailed || (stepName !== 'SETUP' && stepName !== 'VERIFY_IDENTITY');
