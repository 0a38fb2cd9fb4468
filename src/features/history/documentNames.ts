import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import type { Translate } from '@/core/l10n/translate';
import { getSafeFilename } from '@/core/storage/files';
import { writeOutCode } from '@/core/util/text';

/** A document that the service names by a text. */
type NamedDocument = { name: { key: string; params?: Record<string, unknown> } };

export const getDocumentTitle = ({ name }: NamedDocument, translate: Translate): string =>
  translate(name.key, formatServiceValues(name.params)) ?? writeOutCode(name.key.split('.').at(-1)!);

export const extractFileNameFromDocumentNameKey = ({ name }: NamedDocument): string => getSafeFilename(`${name.key.split('.').at(-1)}.pdf`);

/** Of a category or tab of the document centre. */
export const getDocumentCentralLocalizationKey = (categoryName: string): string => `documents.categories.${categoryName}`;
