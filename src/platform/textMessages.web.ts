import type * as phone from './textMessages';

export const canSendTextMessages: typeof phone.canSendTextMessages = async () => false;
export const composeTextMessage: typeof phone.composeTextMessage = async () => false;
