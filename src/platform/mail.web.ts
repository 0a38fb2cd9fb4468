/*
 * Writes mail by sending the browser to a `mailto:` address; opening an inbox always rejects.
 */
import type * as phone from './mail';

export class EmailException extends Error {}

/** A browser doesn't know where its customer reads e-mails. */
export const canOpenInbox = false;

export const openInbox: typeof phone.openInbox = async () => {
  throw new EmailException('There is no inbox to open');
};

export const canWriteMail: typeof phone.canWriteMail = async () => true;

export const openComposer: typeof phone.openComposer = async ({ to = '', ...fields }) => {
  const given = Object.entries(fields).filter(([, text]) => text);
  // Not URLSearchParams, which turns a space into a plus sign that mail programs may show as it
  // is.
  const query = given.map(([name, text]) => `${name}=${encodeURIComponent(text)}`).join('&');
  window.location.assign(`mailto:${encodeURIComponent(to)}${query && `?${query}`}`);
  // The page isn't told whether the customer sends it.
  return true;
};
