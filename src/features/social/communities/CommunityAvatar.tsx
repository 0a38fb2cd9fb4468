import type { Community } from '@/core/schemas/socialCommunities';
import { Avatar } from '@/core/ui/Avatar';

/** A box, since people are round. */
export const CommunityAvatar = ({ community: { avatarUrl, cashtag, name }, size }: { community: Community; size: number }) => (
  <Avatar size={size} source={avatarUrl} fallbackString={cashtag ?? name} />
);
