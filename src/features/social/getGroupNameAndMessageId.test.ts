/*
 * Runs one table of pushes through the address lookup and checks the group, the message id and the
 * extra group of comment threads. Expected groups are built with the same helpers as the real
 * ones, so the rows check which group is chosen, not how its name is spelled.
 */
import { getGroupNameAndMessageId } from './getGroupNameAndMessageId';
import { getCommentsGroupId, getCommunityPostsGroupName, getProfilePostsGroupName } from './messageGroups';

/**
 * Has both a community and a profile, so the repost row that uses it shows that the community
 * wins. The numeric postId must come out as '7'.
 */
const ids = { communityId: 'c', profileId: 'f', postId: 7, commentId: 'k' };

test.each([
  ['pie_comments', null, undefined],
  ['pie_comments', { pieId: 5, commentId: 'k', replyId: 'r' }, ['k', 'r']],
  ['pie_comments', { pieId: 5, commentId: 'k' }, [getCommentsGroupId({ type: 'pie', pieId: '5' }), 'k']],
  ['profile_repost', { profileId: 'f', postId: 7 }, [getProfilePostsGroupName('f'), '7']],
  ['profile_repost', ids, [getCommunityPostsGroupName('c', 'new'), '7']],
  ['community_comment', ids, [getCommentsGroupId({ type: 'community', communityId: 'c', postId: '7' }), 'k']],
  ['profile_comment', ids, [getCommentsGroupId({ type: 'profile', profileId: 'f', postId: '7' }), 'k']],
  ['community_reply', { parentCommentId: 'k', replyId: 'r' }, ['k', 'r']],
  ['pie_updates', { pieId: 5 }, undefined],
])('a push about %s %j announces %j', (screen, payload, expected) => {
  const address = getGroupNameAndMessageId({ screen, payload });
  expect(address && [address.groupName, address.messageId]).toEqual(expected);
  // A push on pie_comments may be about a reply, which has no second group, so the payload decides
  // there.
  const isComment = screen.endsWith('_comment') || (screen === 'pie_comments' && payload && !('replyId' in payload));
  // The thread may also have been opened on that comment.
  expect(address?.alsoIn).toBe(isComment ? `${address?.groupName}-at-k` : undefined);
});
