/*
 * Shows a comment on a post as a small avatar, the username and the text, cut off at the end of a
 * single line.
 */
import { memo } from 'react';
import type { Post } from '@/core/schemas/socialMessages';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { ProfileAvatar } from '../ProfileAvatar';

type Props = Pick<CoreViewProps, 'marginHorizontal' | 'marginVertical'> & {
  comment: NonNullable<Post['previewComment']>;
  onPress: () => void;
  disabled?: boolean;
};

/** The latest comment on a post, on one line. */
export const PreviewCommentCompact = memo(function PreviewCommentCompact({ comment, onPress, disabled, ...margins }: Props) {
  const { author, text } = comment;
  // Hides the whole row, username included, so nothing hints at a blocked author's comment.
  if (author.isBlocked) return null;
  // `disabled` takes away the press but leaves the look as it is. A comment with empty text gets a
  // picture icon after the name, so that the line doesn't end at the colon.
  return (
    <CoreRow {...margins} gap={8} minHeight={30} noPressFeedback onPress={disabled ? undefined : onPress} testID="preview-comment">
      <ProfileAvatar size={20} avatarUrl={author.avatarUrl} />
      <CoreText.DescriptionLight plain lineHeight="compact" numberOfLines={1} flexShrink={1}>
        <CoreText.DescriptionRegular plain lineHeight="inherited">{`${author.username}: `}</CoreText.DescriptionRegular>
        {text}
      </CoreText.DescriptionLight>
      {!text && <Icon name="upload-image" size={16} color="text2" />}
    </CoreRow>
  );
});
