/*
 * Draws the text of a post, or a notice in its place if the post was deleted. In a preview, the
 * text is cut at nine lines and can't be selected.
 */
import { memo } from 'react';
import type { Post } from '@/core/schemas/socialMessages';
import { MessageText } from '../messages/MessageText';
import { MessageTextDeleted } from '../messages/MessageTextDeleted';

type Props = {
  basePost: Post;
  /** In a list, which shows only how it begins. */
  isPreview?: boolean;
  onLinkPress: (url: string, isPreview: boolean) => void;
};

const LONG_TEXT = 240;

export const PostMessageText = memo(function PostMessageText({ basePost, isPreview = false, onLinkPress }: Props) {
  const { text, deletedBy } = basePost;
  const marginBottom = isPreview ? 10 : 15;
  // This comes before the check for text, so a deleted post without text still gets its notice.
  if (deletedBy) return <MessageTextDeleted deletedBy={deletedBy} marginBottom={marginBottom} />;
  if (!text) return null;
  // A text of 240 characters is still set at 17; one of 241 drops to 15, the size that previews
  // have at any length.
  const size = isPreview || text.length > LONG_TEXT ? { fontSize: 15, lineHeight: 25 } : { fontSize: 17, lineHeight: 27 };
  return (
    <MessageText
      {...size}
      text={text}
      selectable={!isPreview}
      numberOfLines={isPreview ? 9 : undefined}
      marginBottom={marginBottom}
      onLinkPress={onLinkPress}
      testID="post-text"
    />
  );
});
