import { logException } from '@/core/analytics/crashReporter';
import { getReduxState } from '@/core/centralStore/centralStore';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getMessageCall } from './messageEndpoints';
import { addNewest, countPost, showResponse } from './messages/messageCopies';
import type { WithMessages } from './messages/messagesSlice';

/** A message, and the groups of the messages store that may show it. */
export type MessageAddress = { groupName: string; alsoIn?: string; messageId: string };

/** Adds one new message to its groups, as far as they are on display. What goes wrong is nothing to the customer. */
export async function fetchAndConsumeMessage({ groupName, alsoIn = groupName, messageId }: MessageAddress): Promise<void> {
  try {
    const isShown = getReduxState(({ messages }: WithMessages) => groupName in messages.groups || alsoIn in messages.groups);
    if (!isShown) return;
    const stamp = getSessionStamp();
    const result = await getMessageCall.execute({ path: { id: messageId } });
    if (!result.ok || !isCurrentSession(stamp)) return;
    const message = result.data.data;
    const added = [...new Set([groupName, alsoIn])].map((name) => addNewest(name, message));
    if (!added.some(Boolean)) return;
    if (message.type === 'comment') showResponse(message, groupName);
    else countPost(message, 1);
  } catch (error) {
    logException(error, { team: 'customer-communications' });
  }
}
