/*
 * Draws the head of a post: the author's avatar beside a block with name, date and, if asked for,
 * the community. Avatar and name share one press handler and one set of navigation props, so both
 * lead to the same author. `isPreview` switches to the smaller type.
 */
import { memo } from 'react';
import type { Post } from '@/core/schemas/socialMessages';
import { CoreRow } from '@/core/ui/CoreView';
import { MessageMeta } from '../messages/MessageMeta';
import { ProfileAvatar } from '../ProfileAvatar';

type Props = {
  basePost: Post;
  isPreview?: boolean;
  shouldRenderCommunityInfoIfPresent?: boolean;
  onCommunityNamePress?: (communityId: string) => void;
  onProfilePress?: () => void;
  /** Without them, picture and name lead nowhere. */
  profileOpenerLoggingProps?: Record<string, unknown>;
  /** There authors can be followed at once. */
  isFromInstrumentScreen?: boolean;
};

/** Who has written a post, where, and when. */
export const PostMessageMeta = memo(function PostMessageMeta({
  basePost: { author, domain, timestamp },
  isPreview = false,
  shouldRenderCommunityInfoIfPresent,
  onCommunityNamePress,
  onProfilePress,
  profileOpenerLoggingProps,
  isFromInstrumentScreen,
}: Props) {
  // Three things must hold: the caller wants it, the post stands in a community, and that
  // community has a name that isn't empty. Otherwise there is neither a caption nor a press on it.
  const community = shouldRenderCommunityInfoIfPresent && domain.type === 'community' && domain.communityName ? domain : undefined;
  // Spread last into both components below, so these values win over earlier props of the same
  // name.
  const toAuthor = { profileIdForNavigation: author.id, profileOpenerLoggingProps };
  return (
    <CoreRow gap={10}>
      <ProfileAvatar size={40} avatarUrl={author.avatarUrl} onPress={onProfilePress} {...toAuthor} />
      <MessageMeta
        flex={1}
        username={author.username}
        decorations={author.decorations}
        textSize={isPreview ? 'medium' : 'large'}
        timestamp={timestamp}
        relativeDateFontSize={isPreview ? 15 : 17}
        onProfileUsernamePress={onProfilePress}
        captionBelowUsername={community?.communityName}
        onCaptionBelowUsernamePress={community && onCommunityNamePress && (() => onCommunityNamePress(community.communityId))}
        displayFollowButton={isFromInstrumentScreen}
        profile={author}
        isFromInstrumentScreen={isFromInstrumentScreen}
        {...toAuthor}
      />
    </CoreRow>
  );
});
