import { dispatch } from '@/core/centralStore/centralStore';
import type { Message, VoteDirection } from '@/core/schemas/socialMessages';
import { messagesSlice } from './messagesSlice';

const { entity } = messagesSlice.actions;

/** A press on one's own vote takes it back. */
const vote = (direction: VoteDirection) => (messageId: string, current: VoteDirection | undefined) =>
  dispatch(entity.vote(messageId, current === direction ? undefined : direction));

/** What every message can do, wherever it is shown. */
export const messageHandlers = {
  onUpvotePress: vote('up'),
  onDownvotePress: vote('down'),
  onLinkPress: (messageId: string, link: { url: string; isPreview: boolean; sourceUI: string; message: Message }) =>
    dispatch(entity.openUrl(messageId, link)),
};
