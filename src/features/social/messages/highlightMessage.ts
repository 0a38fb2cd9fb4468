/*
 * Marks a message as highlighted in the store and takes the mark away after four seconds.
 */
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { Time, delay } from '@/core/util/time';
import { type WithMessages, messagesSlice } from './messagesSlice';

/** Leads the customer's eye to a message for a moment. */
export async function highlightMessageById(messageId: string): Promise<void> {
  dispatch(messagesSlice.actions.global.highlightMessage(messageId));
  await delay(4 * Time.SECOND);
  // Another message may have been highlighted during the wait, and its mark must not be removed
  // here.
  const isStill = getReduxState(({ messages }: WithMessages) => messages.global.highlightedMessageId === messageId);
  if (isStill) dispatch(messagesSlice.actions.global.unhighlightMessage());
}
