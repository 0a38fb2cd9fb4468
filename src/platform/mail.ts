import * as MailComposer from 'expo-mail-composer';
import { EmailException, openInbox as openMailApp } from 'react-native-email-link';

/** There is no mail app, or it can't be opened. */
export { EmailException };

export const canOpenInbox = true;

/** Opens the customer's mail app, after asking which one where there are several. */
export async function openInbox(texts: { title: string; message: string; cancelLabel: string }): Promise<void> {
  await openMailApp(texts);
}

/** Opens a new message. */
export async function openComposer({ to, subject, body }: { to?: string; subject?: string; body?: string }): Promise<void> {
  if (!(await MailComposer.isAvailableAsync())) throw new EmailException();
  await MailComposer.composeAsync({ recipients: to ? [to] : undefined, subject, body });
}
