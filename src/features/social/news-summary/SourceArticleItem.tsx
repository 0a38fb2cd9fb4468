import { useCallback } from 'react';
import type { FeedMessage, Message } from '@/core/schemas/socialMessages';
import { Skeleton } from '@/core/ui/Skeleton';
import { Tag } from '@/core/ui/Tag';
import { Time } from '@/core/util/time';
import { useGetSocialMessageById } from '../messageEndpoints';
import { navigateToPost } from '../posts/navigateToPost';
import { ProfileAvatar } from '../ProfileAvatar';

const WIDTH = 190;
const options = { staleAfterMs: Infinity, garbageCollectAfterMs: 5 * Time.MINUTE };

/** A post that the summary was drawn from. One that is gone, or of somebody blocked, leaves no gap. */
export function SourceArticleItem({ messageId }: { messageId: string }) {
  const { data, error } = useGetSocialMessageById({ path: { id: messageId } }, options);
  if (data) return data.data.author.isBlocked ? null : <Source message={data.data} />;
  return error ? null : <Skeleton.Bone width={WIDTH} height={32} borderRadius={16} />;
}

function Source({ message }: { message: Message }) {
  const { author } = message;
  // Above the summary: in the page's own stack it would lie beneath.
  const open = () => navigateToPost({ post: message as FeedMessage, sourceUI: 'news-summary-bullet-source' }, { strategy: 'modal' });
  const Picture = useCallback(() => <ProfileAvatar size={16} avatarUrl={author.avatarUrl} />, [author.avatarUrl]);
  const isPost = message.type === 'post';
  return (
    <Tag.Large
      height={32}
      text={isPost ? message.title : ''}
      LeftContentComponent={Picture}
      leftContentContainerSize={16}
      aria-label={isPost ? message.title : author.username}
      onPress={isPost ? open : undefined}
      style={{ width: WIDTH }}
      testID={`news-source-${message.id}`}
    />
  );
}
