/** Of a comment's edges; an answer begins further in. */
export const MessageMarginHorizontal = 20;
export const NestedMessageMarginLeft = 60;

/** A taller picture is cut at the bottom. */
export const CommentImagePreviewMaxHeight = 250;
export const PostImagePreviewMaxHeight = 400;

/** What a message's picture or link card may take in a cell of that width; a message that is being written has none yet. */
export const getMessageContainerWidth = (containerWidth: number, message?: { type: string; canNest?: boolean }): number =>
  Math.max(
    0,
    containerWidth -
      (message?.type === 'comment' && !message.canNest ? NestedMessageMarginLeft : MessageMarginHorizontal) -
      MessageMarginHorizontal,
  );
