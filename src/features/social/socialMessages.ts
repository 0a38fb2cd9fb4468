/*
 * Lets code outside the messages slice get at messages and their groups in the central state. Each
 * selector is written once against WithMessages and then wrapped twice: as a plain function for a
 * single look, and as a hook for components.
 */
import { getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import type { Message } from '@/core/schemas/socialMessages';
import { type MessagesGroup, type WithMessages, messagesSlice } from './messages/messagesSlice';

const { selectEntity, selectGroupState } = messagesSlice.selectors;

/**
 * Looks at the state at the moment of the call and doesn't follow later changes, so it suits
 * handlers rather than rendering.
 */
const read =
  <Args extends unknown[], Value>(select: (state: WithMessages, ...args: Args) => Value) =>
  (...args: Args): Value =>
    getReduxState((state: WithMessages) => select(state, ...args));
/**
 * Its results are hooks and fall under the rules of hooks: call them unconditionally, while
 * rendering.
 */
const follow =
  <Args extends unknown[], Value>(select: (state: WithMessages, ...args: Args) => Value) =>
  (...args: Args): Value =>
    useReduxState((state: WithMessages) => select(state, ...args));

/**
 * Undefined when no message with that id is in the state, so callers have to allow for it.
 */
const selectMessage = ({ messages }: WithMessages, id: string): Message | undefined => selectEntity(messages, id);
const selectGroup = ({ messages }: WithMessages, groupId: string): MessagesGroup | undefined => selectGroupState(messages, groupId);

export const getMessage = read(selectMessage);
export const useMessage = follow(selectMessage);
export const getMessagesGroup = read(selectGroup);
export const useMessagesGroup = follow(selectGroup);

/** The entries of all reposts of that post. */
export const getRepostedMessages = ({ messages }: WithMessages, messageId: string) =>
  Object.values(messages.entities).filter(({ data }) => data.type === 'repost' && data.originalMessage.id === messageId);

/** Whether the customer looks at that thread of comments. */
export const getIsCommentsGroupFocused = (groupId: string): boolean => getMessagesGroup(groupId)?.isGroupFocused ?? false;
