import { createHash } from 'node:crypto';

const store = (key: string, value: unknown) => ({
  uri: `file:///document/storage/${createHash('sha256').update(key).digest('hex')}`,
  text: `"${key}"\n${JSON.stringify(value)}\n`,
});

/** The file in which a device keeps that its customer lets nobody measure ads: nobody is asked for it then. */
export const consentAnswer = store('googleConsentStatus', { consentProvided: false, consentTimestamp: Date.now() });

/** Somebody has logged in there before: the form is there at once. */
export const earlierLogIn = store('lastLogInSubSystem', 'LIVE');
