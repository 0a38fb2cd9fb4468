import { isAvailableAsync, sendSMSAsync } from 'expo-sms';

export const canSendTextMessages = (): Promise<boolean> => isAvailableAsync();

/** Opens a new message. False when the customer has put it aside; Android doesn't tell. */
export const composeTextMessage = async (to: string, text: string): Promise<boolean> =>
  (await sendSMSAsync(to, text)).result !== 'cancelled';
