/*
 * Shows one comment in short form: the avatar and details of its author, then the text cut to a
 * given number of lines, or an icon when there is no text. The caller decides the sizes and the
 * margins.
 */
import type { PreviewComment as PreviewCommentRecord } from '@/core/schemas/socialProfiles';
import { CoreRow, CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { MessageMeta } from '../messages/MessageMeta';
import { MessageText } from '../messages/MessageText';
import { ProfileAvatar } from '../ProfileAvatar';

/**
 * Of the view's props only margins are let through, so a caller can place the comment but not
 * restyle its inside.
 */
type Props = Pick<CoreViewProps, MarginKey> & {
  comment: PreviewCommentRecord;
  avatarSize: number;
  commentTextNumberOfLines: number;
  onLinkPress?: (url: string, isPreview: boolean) => void;
};

/** The one comment that stands for all. */
export function PreviewComment({ comment, avatarSize, commentTextNumberOfLines, onLinkPress, ...margins }: Props) {
  const { author, text, timestamp } = comment;
  // An empty text is treated like a missing one and gives way to the icon.
  return (
    <CoreView {...margins} gap={6} testID="preview-comment">
      <CoreRow>
        <ProfileAvatar size={avatarSize} avatarUrl={author.avatarUrl} marginRight={10} />
        <MessageMeta flex={1} username={author.username} decorations={author.decorations} timestamp={timestamp} textSize="medium" />
      </CoreRow>
      {text ? (
        <MessageText text={text} isPreview numberOfLines={commentTextNumberOfLines} onLinkPress={onLinkPress} />
      ) : (
        // A picture alone.
        <Icon name="upload-image" size={24} color="icon" />
      )}
    </CoreView>
  );
}
