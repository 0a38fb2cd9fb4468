import * as MailComposer from 'expo-mail-composer';
import { EmailException, openInbox as openMailApp } from 'react-native-email-link';

/** There is no mail app, or it can't be opened. */
export { EmailException };

export const canOpenInbox = true;

/** Opens the customer's mail app, after asking which one where there are several. */
export async function openInbox(texts: { title: string; message: string; cancelLabel: string }): Promise<void> {
  await openMailApp(texts);
}

export const canWriteMail = (): Promise<boolean> => MailComposer.isAvailableAsync();

/** Opens a new message. False when the customer has put it aside. */
export async function openComposer({ to, subject, body }: { to?: string; subject?: string; body?: string }): Promise<boolean> {
  if (!(await canWriteMail())) throw new EmailException();
  const { status } = await MailComposer.composeAsync({ recipients: to ? [to] : undefined, subject, body });
  return status !== MailComposer.MailComposerStatus.CANCELLED;
}
