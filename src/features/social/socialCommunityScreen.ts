import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

export const socialCommunityScreen = notBuiltScreen<{ communityId: string; sourceUI: string }>('socialCommunity');
