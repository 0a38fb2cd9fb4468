import { createHash } from 'node:crypto';

const KEY = 'googleConsentStatus';

/** The file in which a device keeps that its customer lets nobody measure ads: nobody is asked for it then. */
export const consentAnswer = {
  uri: `file:///document/storage/${createHash('sha256').update(KEY).digest('hex')}`,
  text: `"${KEY}"\n${JSON.stringify({ consentProvided: false, consentTimestamp: Date.now() })}\n`,
};
