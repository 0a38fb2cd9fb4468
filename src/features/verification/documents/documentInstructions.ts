/*
 * Supplies the title, picture and instructions for a kind of document. Title and picture depend on
 * the subtype alone, while the instructions go through a list of translation keys from the most to
 * the least specific.
 */
import type { ComponentType } from 'react';
import { type Translate, translate } from '@/core/l10n/translate';
import type { Dealer } from '@/core/schemas/accountKinds';
import type { CustomerDocumentSubtype, CustomerDocumentType } from '@/core/schemas/activationState';
import { DocumentImage, DrivingLicenceImage, PassportImage, PersonalIdImage } from '@/core/ui/images/identityImages';

/** Cards and booklets; everything else is paper. */
const identityDocuments: Partial<Record<CustomerDocumentSubtype, ComponentType>> = {
  NATIONAL_ID_CARD: PersonalIdImage,
  DRIVING_LICENCE: DrivingLicenceImage,
  INTERNATIONAL_PASSPORT: PassportImage,
  PASSPORT_CARD: PersonalIdImage,
  RESIDENCE_PERMIT: DocumentImage,
};

export const getTitleTextForDocument = (subtype: CustomerDocumentSubtype, t: Translate = translate): string =>
  t(`identity-verification.${subtype}`);

export const getInstructionsImageForDocument = (subtype: CustomerDocumentSubtype): ComponentType =>
  identityDocuments[subtype] ?? DocumentImage;

/**
 * Whatever is left out here removes the keys that would need it.
 */
type Request = {
  documentType?: CustomerDocumentType;
  documentSubType: CustomerDocumentSubtype;
  dealer?: Dealer;
  /** Of a source of wealth. */
  sourceType?: string;
  side?: 'FRONT' | 'BACK';
};

/** What the document must show, in the words that suit the case best. */
export function getInstructionsForDocument(
  t: Translate,
  { documentType, documentSubType, dealer, sourceType, side }: Request,
): string | undefined {
  // Stays undefined without a documentType, which drops the five keys built on it.
  const own = documentType && `identity-verification.${documentType}.instructions.${documentSubType}`;
  const common = `identity-verification.${documentSubType}.instructions`;
  // The order is the preference: wording for the document type beats the common one, even where
  // only the common one names the side. With documentType ID, documentSubType PASSPORT_CARD, side
  // FRONT and no dealer, what remains is identity-verification.ID.instructions.PASSPORT_CARD, then
  // identity-verification.PASSPORT_CARD.instructions.FRONT, then
  // identity-verification.PASSPORT_CARD.instructions.
  const keys = [
    [own, dealer, sourceType, side],
    [own, dealer, sourceType],
    [own, dealer, side],
    [own, dealer],
    [own],
    [common, side],
    [common, sourceType],
    [common],
  ].flatMap((parts) => (parts.includes(undefined) ? [] : parts.join('.')));
  return t(keys);
}
