/*
 * Puts the posts of a profile into the shared list of messages and adds what is particular to a
 * profile: ways to write a post and words for an empty feed. The list does the loading; this
 * component looks at the same group in the store just to learn whether it has posts. Its group
 * name is what ties the list, that check and the screen for writing together, so the three have to
 * use the same one.
 */
import { useState } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { NoPostsImage } from '@/core/ui/images/communityImages';
import { debounce } from '@/core/util/debounce';
import { CreatePostButton } from '../create-post/CreatePostButton';
import { getProfilePostsGroupName } from '../messageGroups';
import { type WithMessages, messagesSlice } from '../messages/messagesSlice';
import { useOwnSocialProfileId } from '../ownSocialProfile';
import { MessagesList } from '../posts/MessagesList';
import { socialCommunityScreen } from '../socialCommunityScreen';
import type { CollapsiblePageBindings } from '../TavoCollapsibleTabView';
import { useProfile } from './useProfile';

type Props = CollapsiblePageBindings & { profileId: string; profileUsername: string; onRefresh: () => void };

/**
 * Passes the profile's own group along, the one that the list below shows.
 */
const writePost = (profileId: string) =>
  void dispatch(messagesSlice.actions.group.openCreatePostScreenForOwnProfilePost(getProfilePostsGroupName(profileId)));

/** What somebody has written on their profile, and reposted there. */
export function ProfilePostsList({ profileId, profileUsername, onRefresh, ...bindings }: Props) {
  const translate = useTranslate();
  const groupId = getProfilePostsGroupName(profileId);
  const isOwn = useOwnSocialProfileId() === profileId;
  // Undefined while the profile isn't loaded, which reads as not blocked and gives the ordinary
  // empty text.
  const isBlocked = useProfile(profileId)?.isBlocked;
  // Selects a boolean, so that a further page of posts causes no render here. A group not loaded
  // yet and one with no posts both give false.
  const hasPosts = useReduxState(({ messages }: WithMessages) => !!messagesSlice.selectors.selectEntities(messages, groupId)?.length);
  const bottom = getFooterBottomOffset(useContainerSafeAreaInsets());
  // The initialiser of useState runs once, so one debounced function, with its one timer, lasts
  // through all renders. Made anew in each, a second press could meet a fresh timer and open the
  // screen again. The first press opens at once: of presses at 0, 200 and 400 milliseconds, the
  // one at 0 counts, and the others aren't made up for afterwards.
  const [openCommunity] = useState(() =>
    // More presses within a moment open nothing twice.
    debounce((communityId: string) => void socialCommunityScreen.open({ sourceUI: 'public-profile-community-post', communityId }), {
      wait: 600,
      leading: true,
      trailing: false,
    }),
  );
  // The floating button waits for the first post, because the empty state has a button of its own
  // and two would do the same. For other people's profiles neither appears; there the empty state
  // tells a blocked person from one who hasn't written.
  return (
    <CoreView flex={1}>
      {isOwn && hasPosts && <CreatePostButton position="absolute" right={15} bottom={bottom} shadow onPress={() => writePost(profileId)} />}
      <MessagesList
        {...bindings}
        groupId={groupId}
        streamType="profile-posts-feed"
        profileId={profileId}
        sourceUI="public-profile-feed-tab"
        onCommunityPress={openCommunity}
        renderEmptyState={() => (
          <CoreView alignItems="center" gap={20} paddingTop={40} paddingHorizontal={20}>
            {!isOwn && <NoPostsImage />}
            <CoreText.ContentLight textAlign="center">
              {isOwn
                ? translate('social.profiles.posts.empty.own')
                : translate(isBlocked ? 'social.profiles.posts.blocked' : 'social.profiles.posts.empty', {
                    authorUsername: profileUsername,
                  })}
            </CoreText.ContentLight>
            {isOwn && (
              <CoreButton.PrimarySmall
                text={translate('social.communities.create-post')}
                onPress={() => writePost(profileId)}
                testID="create-first-post"
              />
            )}
          </CoreView>
        )}
        onRefresh={onRefresh}
      />
    </CoreView>
  );
}
