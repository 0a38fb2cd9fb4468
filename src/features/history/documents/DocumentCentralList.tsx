/*
 * Shows the documents of one category in a list that grows page by page. The paginated endpoint
 * holds the pages; its state decides between a retry in place of the list, a placeholder, and the
 * list with a retry or loader at its foot.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CentredPresentationView } from '@/core/ui/components/PresentationView';
import { RowsPlaceholder } from '@/core/ui/components/RowsPlaceholder';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import {
  type DocumentCentralDocument,
  type DocumentCentralListParams,
  useGetDocumentsForDocumentCentralCategory,
} from '../documentCentral';
import { DocumentItem } from '../DocumentItem';

const renderItem = ({ item, index }: { item: DocumentCentralDocument; index: number }) => (
  <DocumentItem.Deprecated document={item} hasTopSeparator={index > 0} sourceUI="document-central" />
);
/**
 * The same id that the endpoint takes for its entities, made from the name's key and params.
 */
const keyExtractor = ({ id }: DocumentCentralDocument) => id;

/** What was sent to the customer. */
export function DocumentCentralList({ categoryId }: DocumentCentralListParams) {
  const t = useTranslate();
  const { data, error, isLoadingFirstPage, isLoadingNextPage, isRefreshing, hasNextPage, refresh, fetchNextPage } =
    useGetDocumentsForDocumentCentralCategory({ path: { categoryId } });
  if (error && !data) return <Retry onRetry={refresh} isLoading={isLoadingFirstPage} />;
  // The error is tested first, so while it is set the retry stays in place and shows the loading
  // itself.
  const footer = error ? (
    <Retry flex="unset" marginVertical={20} onRetry={fetchNextPage} isLoading={isLoadingNextPage} />
  ) : isLoadingNextPage ? (
    <Loader flex="unset" paddingVertical={20} />
  ) : undefined;
  return (
    <CoreAnimations.FadeInOut flex={1} condition={data !== null} FalseComponent={RowsPlaceholder}>
      <CoreFlatList
        data={data}
        renderItem={renderItem}
        keyExtractor={keyExtractor}
        onRefresh={refresh}
        refreshing={isRefreshing}
        onEndReached={() => {
          // The end can be reached again after a failure. Without the test for error, scrolling
          // there would repeat the failed request; this way the next page waits for a press on the
          // retry.
          if (hasNextPage && !error) void fetchNextPage();
        }}
        ListFooterComponent={footer}
        ListEmptyComponent={<CentredPresentationView subtitle={t('documents.empty')} />}
        testID="documents-list"
      />
    </CoreAnimations.FadeInOut>
  );
}
