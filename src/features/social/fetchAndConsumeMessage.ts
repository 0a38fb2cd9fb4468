import { notBuilt } from '@/core/util/notBuilt';

/** A message, and the group of the messages store that shows it. */
export type MessageAddress = { groupName: string; messageId: string };

/** Adds one new message to its group, if that is on display. */
export const fetchAndConsumeMessage = (_address: MessageAddress): Promise<void> =>
  notBuilt('new messages of a community while its screen is open', Promise.resolve());
