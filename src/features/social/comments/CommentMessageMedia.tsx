/*
 * Draws at most one attachment under a comment's text, and nothing once the comment is deleted.
 */
import { memo } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import type { Comment } from '@/core/schemas/socialMessages';
import { LinkPreview } from '../messages/LinkPreview';
import { MessageImagePreview } from '../messages/MessageImagePreview';
import { CommentImagePreviewMaxHeight, getMessageContainerWidth } from '../messages/messageLayout';
import { openFullScreenMessageImageViewer } from '../messages/openFullScreenMessageImageViewer';

type Props = { message: Comment; onLinkPress?: (url: string, isPreview: boolean) => void };

/** The first picture of a comment, or else the page that it links to. */
export const CommentMessageMedia = memo(function CommentMessageMedia({ message, onLinkPress }: Props) {
  // Read before the early return, because hooks have to run at each drawing, for deleted comments
  // too.
  const { width } = useContainerDimensions();
  const { deletedBy, images, linkPreviewData, author } = message;
  if (deletedBy) return null;
  const containerWidth = getMessageContainerWidth(width, message);
  // `images` may be missing or empty; both leave `image` undefined and let the link preview have
  // its turn. Further images aren't drawn here.
  const [image] = images ?? [];
  // The small version is shown in the list, and a press opens the original together with its
  // author's name and avatar.
  if (image) {
    return (
      <MessageImagePreview
        data={image.preview}
        containerWidth={containerWidth}
        maxHeight={CommentImagePreviewMaxHeight}
        marginTop={10}
        marginBottom={15}
        onPress={() =>
          openFullScreenMessageImageViewer({ ...image.original, profileUsername: author.username, profileAvatarUrl: author.avatarUrl })
        }
        testID="comment-image"
      />
    );
  }
  // Reached just without an image, so a comment with both shows the image alone.
  return linkPreviewData ? (
    <LinkPreview data={linkPreviewData} containerWidth={containerWidth} marginTop={10} onPress={onLinkPress} />
  ) : null;
});
