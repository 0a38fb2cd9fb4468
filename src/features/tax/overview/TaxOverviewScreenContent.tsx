/*
 * Builds the tax overview as one paginated list: the tiles for exemption and loss certificate
 * first, then the annual statements. A composite endpoint merges two queries into the shape the
 * list expects, with getTaxOverviewItems deciding which rows there are. The rows carry little more
 * than their type; the tiles fetch their own data through the same hooks. Loading and failure are
 * therefore mostly shown inside rows and not by the list.
 */
import { useMemo } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { PaginatedEndpointSectionList, type SectionListEndpoint } from '@/core/ui/components/PaginatedEndpointSectionList';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { DocumentItem } from '@/features/history/DocumentItem';
import { useGetDocumentCentralNamedCategoryDocuments } from '../annualStatements';
import { TaxOverviewLossCertificateTile } from '../loss-certificate/LossCertificateTile';
import { useLossCertificateEnd } from '../loss-certificate/useLossCertificateEnd';
import { taxExemptionDetailsScreen } from '../taxExemptionScreens';
import { useGetTaxOverview } from '../taxOverviewEndpoints';
import { TaxOverviewExemptionTile, TaxOverviewRetry } from './TaxOverviewExemptionTile';
import { type TaxOverviewItem, getTaxOverviewItemKey, getTaxOverviewItems, getTaxOverviewSection } from './taxOverviewItems';

/**
 * One hook for the list and the retry row, so that both ask for the same category with the same
 * arguments.
 */
const useDocuments = () => useGetDocumentCentralNamedCategoryDocuments({ path: { categoryName: 'ANNUAL_STATEMENT' } });

/** The documents, page by page, with the year's overview above them. */
function useCompositePaginatedEndpointResult(): SectionListEndpoint<TaxOverviewItem> {
  const { data: overview, enabled, error, isLoading, refresh } = useGetTaxOverview({});
  // Turns true when the end is reached, which recomputes the rows without a new request.
  const { isOver } = useLossCertificateEnd();
  const documents = useDocuments();
  // An error beside an overview that is still there is no failure here, as the tiles can go on
  // showing the old one.
  const hasOverviewFailed = error !== null && !overview;
  const haveDocumentsFailed = documents.error !== null;
  const data = useMemo(
    () => getTaxOverviewItems({ overview, hasOverviewFailed, isOver, documents: documents.data, haveDocumentsFailed }),
    [overview, hasOverviewFailed, isOver, documents.data, haveDocumentsFailed],
  );
  // The order matters: the documents' endpoint supplies the paging, and the members after it
  // replace its own. An error of the first page is held back, since a retry row stands for it, and
  // the first page never counts as loading, since placeholder rows do. The overview's first load
  // isn't a refresh either; it becomes one once there is data.
  return {
    ...documents,
    data,
    enabled: enabled && documents.enabled,
    // Each part says itself that it loads or has failed; only what follows the last document has no place of its own.
    error: documents.data && documents.error,
    isLoadingFirstPage: false,
    isRefreshing: (isLoading && overview !== null) || documents.isRefreshing,
    // Both requests start together, and the promise settles as refreshed when both are done. If
    // one rejects, so does this.
    refresh: async () => void (await Promise.all([refresh(), documents.refresh()])),
    extractEntityId: getTaxOverviewItemKey,
  };
}

function RetryDocuments() {
  // Asks for the documents alone again; the overview above them isn't touched.
  const { isLoadingFirstPage, isRefreshing, refresh } = useDocuments();
  return <TaxOverviewRetry isLoading={isLoadingFirstPage || isRefreshing} onRetry={refresh} />;
}

function ItemComponent({ item, isLastInSection }: { item: TaxOverviewItem; isLastInSection: boolean }) {
  if (item.type === 'document') {
    // The first document is told by its index among the documents, not by its place in the list,
    // where tiles may come before it. A row without a document is a placeholder that still loads.
    return (
      <DocumentItem.V2
        document={item.document}
        isFirstItem={item.index === 0}
        isLastItem={isLastInSection}
        marginHorizontal={DefaultScrollViewPadding}
        sourceUI="tax-overview"
      />
    );
  }
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding}>
      {item.type === 'exemption' && <TaxOverviewExemptionTile />}
      {item.type === 'loss-certificate' && <TaxOverviewLossCertificateTile />}
      {item.type === 'retry-documents' && <RetryDocuments />}
    </CoreView>
  );
}

/** The order's amount, which leads to it. */
function ExemptionSectionHeaderComponent(props: CoreTextProps) {
  const format = useAccountCurrencyFormatter('precision-2');
  const open = taxExemptionDetailsScreen.useOpen({ sourceUI: 'tax-overview-exemption-section-header' });
  const { data: overview, isLoadingWithNoData } = useGetTaxOverview({});
  // The hooks above have to run before this return and the next, so that their order is the same
  // in each render.
  if (isLoadingWithNoData) return <Skeleton.Bone width={90} height={18} />;
  const limit = overview?.exemption?.limit;
  // Neither a missing order nor a limit of 0 has an amount to show, and the tile below then holds
  // the invitation.
  if (!limit) return null;
  return (
    <CoreView onPress={open} hitSlop={12} testID="tax-exemption-limit">
      <CoreText.ContentTitle
        {...props}
        plain
        monospacedDigits
        numberOfLines={1}
        adjustsFontSizeToFit
        underline
        textDecorationColor="underlineNeutral"
      >
        {format(limit)}
      </CoreText.ContentTitle>
    </CoreView>
  );
}

/**
 * Receives what getTaxOverviewSection returned. The retry row belongs to the documents too, so
 * their title also stands above a failed first page.
 */
function SectionHeaderComponent({ sectionText }: { sectionText: string }) {
  const translate = useTranslate();
  if (sectionText === 'documents') return <GroupHeader size="large" marginTop={10} title={translate('UIControls.documents')} />;
  if (sectionText !== 'exemption') return null;
  return (
    <GroupHeader size="large" title={translate('label.exemption')} rightText="" RightTextComponent={ExemptionSectionHeaderComponent} />
  );
}

/**
 * The rows bring their own placeholders, so a loading state of the list would show the same thing
 * twice.
 */
const NoLoadingState = () => null;

/**
 * The empty state is for a list without rows: an overview with neither order nor a certificate to
 * show, and no documents.
 */
export const TaxOverviewScreenContent = () => (
  <PaginatedEndpointSectionList
    endpoint={useCompositePaginatedEndpointResult()}
    getSectionHeaderText={getTaxOverviewSection}
    ItemComponent={ItemComponent}
    SectionHeaderComponent={SectionHeaderComponent}
    LoadingStateComponent={NoLoadingState}
    EmptyStateComponent={EmptyState}
    testID="tax-overview"
  />
);
