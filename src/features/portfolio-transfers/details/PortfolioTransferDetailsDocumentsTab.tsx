import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { range } from '@/core/util/collections';
import type { DocumentCentralDocument } from '@/features/history/documentCentral';
import { DocumentItem } from '@/features/history/DocumentItem';
import { useGetPortfolioTransferDetails } from '../transferEndpoints';

type Props = { id: number; documents: readonly DocumentCentralDocument[] | null | undefined; contentPaddingBottom: number };

export function PortfolioTransferDetailsDocumentsTab({ id, documents, contentPaddingBottom }: Props) {
  const { data, error, isLoading, isLoadingWithNoData, refresh } = useGetPortfolioTransferDetails({ path: { id } });
  if (error && !data) return <Retry isLoading={isLoading} onRetry={refresh} />;
  if (isLoadingWithNoData) {
    return range(0, 6).map((row) => (
      <Skeleton.Row key={row} height={70} paddingHorizontal={DefaultScrollViewPadding}>
        <Skeleton.Bone width="70%" height={15} />
      </Skeleton.Row>
    ));
  }
  return (
    <CoreFlatList
      data={documents ?? []}
      keyExtractor={(document) => document.id}
      contentContainerStyle={{ flexGrow: 1, paddingTop: 20, paddingBottom: contentPaddingBottom }}
      renderItem={({ item, index }) => (
        <DocumentItem.V2
          document={item}
          isFirstItem={index === 0}
          isLastItem={index === (documents?.length ?? 0) - 1}
          marginHorizontal={DefaultScrollViewPadding}
          sourceUI="portfolio-transfer-details"
        />
      )}
      ListEmptyComponent={<EmptyState textKey="documents.empty" />}
    />
  );
}
