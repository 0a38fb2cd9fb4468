/*
 * Works out title and domain for the header from the stored post, falling back on the screen's
 * parameters until it is there.
 */
import type { ScreenProps } from '@/core/layout/screenProps';
import { useMessage } from '../socialMessages';
import type { PostScreenParams } from '../socialPostScreen';
import { PostScreenHeaderTitle } from './PostScreenHeaderTitle';

/** Where the post stands: in a community, or on somebody's profile. */
export function PostScreenTitle({ commentsDomain, community }: ScreenProps<PostScreenParams>) {
  const post = useMessage(commentsDomain.postId);
  const domain = post?.domain;
  // The community passed to the screen comes first, then the community name on the post, then the
  // author's username. Without any of them the title is undefined.
  const title =
    community?.name ?? (domain?.type === 'community' && 'communityName' in domain ? domain.communityName : post?.author.username);
  return (
    <PostScreenHeaderTitle
      commentsDomain={
        domain?.type === 'community' && 'communityName' in domain ? { ...domain, postId: commentsDomain.postId } : commentsDomain
      }
      title={title}
    />
  );
}
