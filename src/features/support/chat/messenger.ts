import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { settings } from '@/core/util/buildSettings';
import { getSessionStamp, isCurrentCustomer } from '@/core/util/session';
import { createSupportChatClient } from '@/platform/supportChatClient';
import { getSupportChatJwt } from '../supportChatCalls';
import { SupportChatConversationSchema, readSupportChatMessage } from '../supportChatRecords';

async function fetchToken(): Promise<string> {
  const stamp = getSessionStamp();
  const result = await getSupportChatJwt.execute({});
  if (!result.ok) throw result.error;
  if (!isCurrentCustomer(stamp)) throw new Error('The customer has left');
  // Nobody else's stays beside it.
  void appLocalStorage.set('supportChatJwtByCustomerId', { [String(stamp.customerId)]: result.data });
  return result.data;
}

export const getToken = async (): Promise<string> =>
  appLocalStorage.get('supportChatJwtByCustomerId')[String(getSessionStamp().customerId)] ?? fetchToken();

export const supportChatClient = createSupportChatClient({
  getAddress: () => settings.helpDeskUrl,
  renewToken: fetchToken,
  readConversation: (record) => SupportChatConversationSchema.safeParse(record).data,
  readMessage: readSupportChatMessage,
});
