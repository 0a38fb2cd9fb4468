/*
 * Shows the card for a post's link, sized to the width a message has in the current container.
 * Presses go to the caller's `onLinkPress`.
 */
import { memo } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import type { Post } from '@/core/schemas/socialMessages';
import { LinkPreview } from '../messages/LinkPreview';
import { getMessageContainerWidth } from '../messages/messageLayout';

type Props = { basePost: Post; onLinkPress: (url: string, isPreview: boolean) => void };

/** A picture of the post's own goes before it. */
export const PostMessageLinkPreview = memo(function PostMessageLinkPreview({ basePost, onLinkPress }: Props) {
  const { width } = useContainerDimensions();
  const { linkPreviewData, images, deletedBy } = basePost;
  // An empty `images` list has length 0 and doesn't hold the card back; one picture is enough to
  // do so. A deleted post shows no card either.
  if (!linkPreviewData || images?.length || deletedBy) return null;
  return (
    <LinkPreview
      data={linkPreviewData}
      containerWidth={getMessageContainerWidth(width, basePost)}
      marginBottom={5}
      onPress={onLinkPress}
      testID="post-link-preview"
    />
  );
});
