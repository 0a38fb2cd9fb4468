/*
 * Shares the web address of a post and records in analytics that a post was shared or a shared one
 * opened. Both events go through one function, which first looks up the post for its author, and
 * callers wait for none of it.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getWebsiteBaseUrl } from '@/core/api/apiConfiguration';
import { shareUrl } from '@/core/ui/components/share';
import { getAccountTradingType } from '@/store/customer/customer';
import { useGetSocialMessageById } from '../messageEndpoints';

export const generateShareablePostUrl = (postId: string): string => `${getWebsiteBaseUrl()}/social/${postId}`;

/**
 * A post that can't be loaded is logged all the same, without an author; so is a message whose
 * type isn't post.
 */
async function log(event: 'social-post-shared' | 'shared-post-opened', postId: string): Promise<void> {
  const result = await useGetSocialMessageById.execute({ path: { id: postId } });
  const message = result.ok ? result.data?.data : undefined;
  AmplitudeLogger.logEvent(event, {
    accountTradingType: getAccountTradingType(),
    url: generateShareablePostUrl(postId),
    ...(message?.type === 'post' && { author: message.author.username }),
  });
}
export const logSocialPostShared = (postId: string): void => void log('social-post-shared', postId);
export const logSharedPostOpened = (postId: string): void => void log('shared-post-opened', postId);

export function shareSocialPost(postId: string): void {
  void shareUrl(generateShareablePostUrl(postId));
  // Logged without waiting for the sharing to end, so a share that is given up midway counts too.
  logSocialPostShared(postId);
}
