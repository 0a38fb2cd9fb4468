/*
 * Joins the handlers that messages share with two of a post's own: reposting goes through the
 * messages store, sharing through the post's link.
 */
import { dispatch } from '@/core/centralStore/centralStore';
import { messageHandlers } from '../messages/messageHandlers';
import { messagesSlice } from '../messages/messagesSlice';
import { shareSocialPost } from './shareSocialPost';

/** What every post can do, wherever it is shown. */
export const postHandlers = {
  ...messageHandlers,
  // The flag is the state before the press and is turned round: a post already reposted, true,
  // sends false and takes the repost back.
  onRepostPress: (basePostId: string, isReposted: boolean) => dispatch(messagesSlice.actions.entity.repost(basePostId, !isReposted)),
  onSharePress: (basePostId: string) => void shareSocialPost(basePostId),
};
