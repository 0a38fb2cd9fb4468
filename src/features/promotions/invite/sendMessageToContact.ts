import { getReduxState } from '@/core/centralStore/centralStore';
import { shareText } from '@/core/ui/components/share';
import { reportError } from '@/core/util/reportError';
import { runUnlocked } from '@/features/verification/runUnlocked';
import { canWriteMail, openComposer } from '@/platform/mail';
import { canSendTextMessages, composeTextMessage } from '@/platform/textMessages';
import { selectContactById } from './contactsSlice';

type Message = { contactId: string; subject: string; body: string };

/** Opens a text message, else an e-mail, else what the system offers. True when it was handed over for sending; a mere copy wasn't. */
export async function sendMessageToContact({ contactId, subject, body }: Message): Promise<boolean> {
  const contact = getReduxState((state) => selectContactById(state, contactId));
  if (!contact) return false;
  const { phoneNumber, email } = contact;
  const text = [subject, body].filter(Boolean).join('\n');
  const compose = async () => {
    if (phoneNumber && (await canSendTextMessages())) return composeTextMessage(phoneNumber, text);
    return email && (await canWriteMail()) ? openComposer({ to: email, subject, body }) : undefined;
  };
  return runUnlocked(async () => {
    // A phone may say that it can, and have no app for it.
    const isHandedOver = await compose().catch((error) => reportError(error, 'Writing to a contact'));
    if (isHandedOver !== undefined) return isHandedOver;
    const result = await shareText({ text });
    return result.shareSheetOpened && result.action.type === 'share';
  });
}
