import { getReduxState } from '@/core/centralStore/centralStore';
import { shareText } from '@/core/ui/components/share';
import { runUnlocked } from '@/features/verification/runUnlocked';
import { canWriteMail, openComposer } from '@/platform/mail';
import { canSendTextMessages, composeTextMessage } from '@/platform/textMessages';
import { getContactById } from './contactsSlice';

type Message = { contactId: string; subject: string; body: string };

/** Opens a text message, else an e-mail, else what the system offers. True when it was handed over for sending. */
export async function sendMessageToContact({ contactId, subject, body }: Message): Promise<boolean> {
  const contact = getReduxState((state) => getContactById(state, contactId));
  if (!contact) return false;
  const { phoneNumber, email } = contact;
  const text = [subject, body].filter(Boolean).join('\n');
  return runUnlocked(async () => {
    if (phoneNumber && (await canSendTextMessages())) return composeTextMessage(phoneNumber, text);
    if (email && (await canWriteMail())) return openComposer({ to: email, subject, body });
    const result = await shareText({ text });
    return result.shareSheetOpened && result.action.type !== 'cancel';
  });
}
