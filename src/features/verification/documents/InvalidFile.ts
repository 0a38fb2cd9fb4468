/*
 * Turns the service's refusal of a file into an alert, both for endpoints that declare this error
 * and, once startExplainingInvalidFiles has run, for exceptions that arrive under the same two
 * names.
 */
import { z } from 'zod';
import { createEndpointErrorDescriptor } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import { showAlert, showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { setExceptionReaction } from '@/store/customer/handleError';
import { getFaultText } from '../documentFiles';

/** The service doesn't take a file, and says why. */
export const InvalidFile = createEndpointErrorDescriptor({
  schema: z.object({ code: z.enum(['FileUpload', 'FileUploadException']), type: z.string() }),
  handle({ type }) {
    // Only null or undefined from getFaultText leads on to the translation; an empty text from
    // either ends in the general alert below.
    const text = getFaultText(type) ?? translate(`file-upload-error.${type}`);
    if (text) showAlert(text);
    else showSomethingWentWrongAlert();
  },
});

/** Also where a route doesn't expect it. */
export function startExplainingInvalidFiles(): void {
  // These names must match the enum in the schema, since parse throws on any other code.
  for (const name of ['FileUpload', 'FileUploadException'])
    setExceptionReaction(name, (info) => InvalidFile.handle?.(InvalidFile.schema.parse(info)));
}
