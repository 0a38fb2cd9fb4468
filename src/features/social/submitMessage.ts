import { notBuilt } from '@/core/util/notBuilt';
import type { Submission } from './messagesSlice';

/**
 * Sends what the customer wrote in that group: whether the service has it. Nothing happens while another message is on its way
 * to the same place. Until it is sent, what was written stays.
 */
export const submitMessage = (_groupId: string, _submission: Submission): Promise<boolean> =>
  notBuilt('messages of one’s own', Promise.resolve(false));
