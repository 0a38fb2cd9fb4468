import type { DocumentCentralDocument } from '@/features/history/documentCentral';
import type { TaxOverview } from '../taxOverviewEndpoints';

export type TaxOverviewItem =
  | { type: 'exemption' }
  | { type: 'loss-certificate' }
  | { type: 'retry-documents' }
  /** Without one it stands for a document that loads. */
  | { type: 'document'; document?: DocumentCentralDocument; index: number };

type Given = {
  /** Null while it loads. */
  overview: TaxOverview | null;
  hasOverviewFailed: boolean;
  /** No certificate can be requested any more. */
  isOver: boolean;
  documents: readonly DocumentCentralDocument[] | null;
  haveDocumentsFailed: boolean;
};

const PLACEHOLDERS = 3;

export function getTaxOverviewItems({ overview, hasOverviewFailed, isOver, documents, haveDocumentsFailed }: Given): TaxOverviewItem[] {
  const items: TaxOverviewItem[] = [];
  if (!overview || overview.exemption) items.push({ type: 'exemption' });
  const isTooLate = isOver && overview?.lossCertificate?.status === 'NOT_REQUESTED';
  // What failed is said once, in the place of the first tile.
  if (overview ? overview.lossCertificate && !isTooLate : !hasOverviewFailed) items.push({ type: 'loss-certificate' });
  if (haveDocumentsFailed && !documents) return [...items, { type: 'retry-documents' }];
  const shown = documents ?? Array.from({ length: PLACEHOLDERS }, () => undefined);
  return [...items, ...shown.map((document, index) => ({ type: 'document' as const, document, index }))];
}

export const getTaxOverviewItemKey = (item: TaxOverviewItem): string =>
  item.type === 'document' ? (item.document?.id ?? `${item.index}-document-loading`) : item.type;

const getSection = ({ type }: TaxOverviewItem) => (type === 'document' || type === 'retry-documents' ? 'documents' : type);

/** The certificate has a title of its own, and stands under that of the order. */
export function getTaxOverviewSection(previous: TaxOverviewItem | undefined, item: TaxOverviewItem): string | undefined {
  const section = getSection(item);
  return section === 'loss-certificate' || (previous && getSection(previous) === section) ? undefined : section;
}
