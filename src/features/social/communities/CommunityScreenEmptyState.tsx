/*
 * Fills the place of the posts when there are none, and invites the first one unless the community
 * is read-only. The way to the post editor is exported, so the floating button on the community
 * screen opens it in the same manner.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ChatImage } from '@/core/ui/images/communityImages';
import { createPostScreen } from '../create-post/createPostScreen';
import { getCommunityPostsGroupName } from '../messageGroups';
import { useCommunity } from './communityScreenHeader';

/**
 * The group is that of the new posts whichever order is in view: from the top ones it still passes
 * 'new'. The target is fixed to this community.
 */
export const writeInCommunity = (communityId: string) =>
  createPostScreen.open(
    {
      groupId: getCommunityPostsGroupName(communityId, 'new'),
      domain: { type: 'community', communityId },
      canChangePostTarget: false,
    },
    { strategy: 'modal' },
  );

/** Nobody has written there. */
export function CommunityScreenEmptyState({ communityId }: { communityId: string }) {
  const translate = useTranslate();
  const community = useCommunity(communityId);
  // Before the community is known the button shows but its press does nothing; once it proves
  // read-only the button goes.
  return (
    <CoreView flexGrow={1} alignItems="center" justifyContent="center" paddingVertical={40} paddingHorizontal={20} gap={15}>
      <ChatImage forceDimensions={{ width: 180, height: 150 }} />
      <CoreText.ContentLight textAlign="center">{translate('social.community.posts-empty')}</CoreText.ContentLight>
      {!community?.readOnly && (
        <CoreButton.PrimarySmall
          text={translate('social.communities.create-post')}
          onPress={() => (community ? writeInCommunity(communityId) : undefined)}
          testID="create-first-post"
        />
      )}
    </CoreView>
  );
}
