/*
 * Shows the first picture of a post as a preview of limited height and decides what a press on it
 * does. A caller's `onPress` gets the image; without one, the full-screen viewer opens with the
 * author's details. Posts without a picture and deleted posts draw nothing.
 */
import { memo } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import type { Post, SocialImage } from '@/core/schemas/socialMessages';
import { MessageImagePreview } from '../messages/MessageImagePreview';
import { PostImagePreviewMaxHeight, getMessageContainerWidth } from '../messages/messageLayout';
import { openFullScreenMessageImageViewer } from '../messages/openFullScreenMessageImageViewer';

type Props = {
  basePost: Post;
  /** In place of the picture in full. */
  onPress?: (image: SocialImage) => void;
};

export const PostImage = memo(function PostImage({ basePost, onPress }: Props) {
  const { width } = useContainerDimensions();
  const { images, deletedBy, author, domain } = basePost;
  // A missing list and an empty one both give undefined here, so one check below covers them.
  // Further pictures aren't drawn.
  const image = images?.[0];
  if (!image || deletedBy) return null;
  // The preview on the page and the viewer use different renditions: the viewer gets
  // `image.original`.
  const open = () =>
    onPress
      ? onPress(image)
      : openFullScreenMessageImageViewer({
          ...image.original,
          profileUsername: author.username,
          profileAvatarUrl: author.avatarUrl,
          profileDecorations: author.decorations,
          captionBelowUsername: domain.type === 'community' ? domain.communityName : undefined,
        });
  return (
    <MessageImagePreview
      data={image.preview}
      containerWidth={getMessageContainerWidth(width, basePost)}
      maxHeight={PostImagePreviewMaxHeight}
      marginBottom={5}
      onPress={open}
      testID="post-image"
    />
  );
});
