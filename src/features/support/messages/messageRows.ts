import { Time } from '@/core/util/time';
import { type SupportChatMessage, getSupportChatMessageText } from '../supportChatRecords';

export type MessageRow = {
  message: SupportChatMessage;
  /** The first of several by the same person. */
  showsSender: boolean;
  showsStatus: boolean;
  /** Nobody has answered it yet. */
  isOpen: boolean;
};

/** What asks or answers behind the scenes has nothing to show. */
function isShown(message: SupportChatMessage): boolean {
  switch (message.type) {
    case 'text':
      return !message.metadata?.hidden && (message.text.trim() !== '' || !!message.actions?.length);
    case 'form':
      return message.purpose !== 'initial-question-request' && message.fields.some(({ type }) => type === 'text');
    case 'formResponse':
      // Nothing goes on until it is sent again.
      if (message.status === 'error') return true;
      return !message.metadata?.hidden && getSupportChatMessageText(message) !== undefined;
    default:
      return true;
  }
}

/** The newest first, as the list grows upwards. */
export function buildMessageRows(messages: readonly SupportChatMessage[]): MessageRow[] {
  const shown = messages.filter(isShown);
  const lastOwn = shown.findLastIndex(({ role }) => role === 'user');
  return shown
    .map((message, index): MessageRow => {
      const before = shown[index - 1];
      const isOwn = message.role === 'user';
      const isSameSender = before?.role === message.role && before.displayName === message.displayName;
      return {
        message,
        showsSender: !isOwn && (!isSameSender || message.received - before.received > Time.HOUR),
        showsStatus: isOwn && (index === lastOwn || message.status === 'sending' || message.status === 'error'),
        isOpen: index > lastOwn,
      };
    })
    .toReversed();
}
