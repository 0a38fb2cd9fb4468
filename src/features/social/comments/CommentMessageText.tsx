/*
 * Draws a comment's words, or a notice of who deleted it, which takes precedence over text that is
 * still there.
 */
import { memo } from 'react';
import type { Comment } from '@/core/schemas/socialMessages';
import { MessageText } from '../messages/MessageText';
import { MessageTextDeleted } from '../messages/MessageTextDeleted';

type Props = { message: Comment; onLinkPress?: (url: string, isPreview: boolean) => void };

export const CommentMessageText = memo(function CommentMessageText({ message: { text, deletedBy }, onLinkPress }: Props) {
  if (deletedBy) return <MessageTextDeleted deletedBy={deletedBy} marginTop={8} />;
  // A comment may consist of an image alone; then no empty text block with its margin is drawn.
  return text ? <MessageText text={text} expandable marginTop={6} onLinkPress={onLinkPress} /> : null;
});
