/*
 * Puts the service's refusal of a document into words for the customer. The proof of address
 * description builds on the same function and falls back to the ordinary upload text when there is
 * no feedback.
 */
import type { Translate } from '@/core/l10n/translate';
import type { CustomerActivationState } from '@/core/schemas/activationState';

type Document = CustomerActivationState['documents']['id'];

/** Why it was refused and what would help; nothing when it wasn't. */
export function getDocumentFeedback(
  translate: Translate,
  kind: 'id' | 'poa' | 'w8',
  document: Document,
  qualifier = 'default',
): string | undefined {
  // Covers a missing document as well as one without feedback, so callers can use ?? for their own
  // text.
  if (typeof document?.feedback !== 'string') return undefined;
  const { feedback, uploadedDocumentSubtype: subtype } = document;
  const reason = translate([
    `identity-verification.document-feedback.${kind}.${feedback}.${qualifier}`,
    `identity-verification.document-feedback.${kind}.${feedback}`,
    `identity-verification.document-feedback.${kind}`,
  ]);
  // An UNKNOWN or absent subtype has no name worth showing, so the reason then stands alone
  // without the second line in brackets.
  const title = subtype && subtype !== 'UNKNOWN' ? translate(`identity-verification.${subtype}`) : undefined;
  return title ? `${reason}\n(${title})` : reason;
}

export const getLocalizedPoaUploadDescription = (translate: Translate, poa: Document, qualifier?: string): string | undefined =>
  getDocumentFeedback(translate, 'poa', poa, qualifier) ?? translate('identity-verification.poa-upload.description.v2');
