import { notBuilt } from '@/core/util/notBuilt';

/** Opens the invitations in an account that takes part. */
export const handleReferralNavigation = (_sourceUI: string, _inviteId?: string): Promise<void> =>
  notBuilt('inviting friends', Promise.resolve());
