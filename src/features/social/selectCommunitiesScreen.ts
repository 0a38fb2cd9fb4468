import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

/** Whose posts make up the customer's feed. The given community is among them. */
export const selectCommunitiesScreen = notBuiltScreen<{ sourceUI: string; mandatoryCommunityId?: string }>('selectCommunities');
