import { type ComponentType, type Ref, useCallback, useEffect, useImperativeHandle, useRef } from 'react';
import type { LayoutChangeEvent, SectionList, SectionListRenderItemInfo } from 'react-native';
import type { PaginatedResult } from '@/core/api/createUsePaginatedEndpoint';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useEventCallback } from '@/core/util/hooks';
import { CoreAnimations } from '../CoreAnimations';
import { CoreView } from '../CoreView';
import { getFooterBottomOffset } from '../getFooterBottomOffset';
import { Loader } from '../Loader';
import { ReloadButton, useRefreshControl } from '../ReloadButton';
import { Retry } from '../Retry';
import { getScrollBarStyle } from '../scrollBar';
import { useColors } from '../theme';
import { SectionHeader } from './SectionHeader';
import { SectionListWithWebScrollBar } from './SectionListWithWebScrollBar';
import { type GetSectionHeaderText, type Section, useSections } from './useSections';

/** What the list needs of a paged endpoint; a screen may also put its own items into such a record. */
export type SectionListEndpoint<Item> = Pick<
  PaginatedResult<readonly Item[], Item, unknown, unknown>,
  | 'data'
  | 'enabled'
  | 'hasNextPage'
  | 'error'
  | 'isLoadingFirstPage'
  | 'isLoadingNextPage'
  | 'isPlaceholderData'
  | 'isRefreshing'
  | 'refresh'
  | 'fetchNextPage'
  | 'extractEntityId'
>;

export type SectionListHandle<Item> = SectionList<Item, Section<Item>> & { scrollToTop: (options?: { animated?: boolean }) => void };

type Props<Item> = {
  ref?: Ref<SectionListHandle<Item>>;
  endpoint: SectionListEndpoint<Item>;
  getSectionHeaderText: GetSectionHeaderText<Item>;
  ItemComponent: ComponentType<{ item: Item; isLastInSection: boolean }>;
  SectionHeaderComponent?: ComponentType<{ sectionText: string }>;
  /** Stands in for the whole list while its first page loads, and for an empty one that is refreshed. */
  LoadingStateComponent: ComponentType;
  EmptyStateComponent?: ComponentType;
  HeaderComponent?: ComponentType;
  /** After the last page. */
  FooterComponent?: ComponentType;
  /** In visible lengths of the list. */
  onEndReachedThreshold?: number;
  /** Called beside the endpoint's own `refresh`. */
  onRefresh?: () => void;
  testID?: string;
};

const noItems: readonly never[] = [];

/** By then new rows have been measured. */
const MEASURING_TIME = 150;

/** Where rows leave room below them nobody can scroll, and the list never says that its end was reached: the next page comes by itself. */
function useFilledView({ data, error, hasNextPage, isLoadingNextPage, fetchNextPage }: SectionListEndpoint<unknown>) {
  const heights = useRef({ content: 0, visible: 0 });
  const isWanted = data !== null && error === null && hasNextPage && !isLoadingNextPage;
  useEffect(() => {
    if (!isWanted) return;
    const timer = setTimeout(() => {
      const { content, visible } = heights.current;
      // Phones measure in fractions.
      if (visible > 0 && content < visible + 1) void fetchNextPage();
    }, MEASURING_TIME);
    return () => clearTimeout(timer);
  }, [isWanted, data, fetchNextPage]);
  return {
    onContentSizeChange: (_width: number, height: number) => void (heights.current.content = height),
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => void (heights.current.visible = nativeEvent.layout.height),
  };
}

/** The records of a paged endpoint, cut into sections. */
export function PaginatedEndpointSectionList<Item>({
  ref,
  endpoint,
  getSectionHeaderText,
  ItemComponent,
  SectionHeaderComponent,
  LoadingStateComponent,
  EmptyStateComponent,
  HeaderComponent,
  FooterComponent,
  onEndReachedThreshold,
  onRefresh,
  testID,
}: Props<Item>) {
  const { data, error, hasNextPage, isLoadingFirstPage, isLoadingNextPage, isPlaceholderData, isRefreshing } = endpoint;
  const colors = useColors();
  const insets = useContainerSafeAreaInsets();
  const sections = useSections(data ?? noItems, getSectionHeaderText);

  const list = useRef<SectionList<Item, Section<Item>>>(null);
  useImperativeHandle(ref, () => {
    const scrollToTop: SectionListHandle<Item>['scrollToTop'] = ({ animated = true } = {}) =>
      list.current?.getScrollResponder()?.scrollTo({ y: 0, animated });
    return Object.assign(list.current ?? {}, { scrollToTop }) as SectionListHandle<Item>;
  });

  const reload = {
    refreshing: isRefreshing,
    onRefresh: useEventCallback(() => {
      void endpoint.refresh();
      onRefresh?.();
    }),
  };
  const renderItem = useCallback(
    ({ item, index, section }: SectionListRenderItemInfo<Item, Section<Item>>) => (
      <ItemComponent item={item} isLastInSection={index === section.data.length - 1} />
    ),
    [ItemComponent],
  );
  const renderSectionHeader = useCallback(
    ({ section: { headerText } }: { section: Section<Item> }) =>
      SectionHeaderComponent ? (
        // On an iPhone it stays above its rows.
        <CoreView backgroundColor="mainBackground">
          <SectionHeaderComponent sectionText={headerText} />
        </CoreView>
      ) : (
        <SectionHeader text={headerText} />
      ),
    [SectionHeaderComponent],
  );
  const hasFailed = error !== null;
  const retry = (
    <Retry
      flex={data ? 'unset' : 1}
      marginVertical={20}
      isLoading={isLoadingFirstPage || isLoadingNextPage || isRefreshing}
      // What is there stays: only what is missing is fetched again.
      onRetry={() => void (data && hasNextPage ? endpoint.fetchNextPage() : endpoint.refresh())}
    />
  );
  const refreshControl = useRefreshControl(reload);
  const measuring = useFilledView(endpoint as SectionListEndpoint<unknown>);
  return (
    // A failure stays on display while the first page is asked for again.
    <CoreAnimations.FadeInOut flex={1} condition={data !== null || hasFailed} FalseComponent={LoadingStateComponent}>
      {hasFailed && !data ? (
        retry
      ) : (
        <SectionListWithWebScrollBar
          ref={list}
          {...measuring}
          testID={testID}
          sections={sections}
          renderItem={renderItem}
          renderSectionHeader={renderSectionHeader}
          keyExtractor={(item) => String(endpoint.extractEntityId(item))}
          refreshControl={refreshControl}
          // With the headers: a tall phone is full at once.
          initialNumToRender={16}
          // In visible lengths. By default there are ten above and ten below, which cost frames while somebody scrolls through years.
          windowSize={7}
          onEndReachedThreshold={onEndReachedThreshold}
          onEndReached={() => {
            if (hasNextPage && !hasFailed) void endpoint.fetchNextPage();
          }}
          ListHeaderComponent={
            <>
              <ReloadButton {...reload} />
              {HeaderComponent && <HeaderComponent />}
            </>
          }
          // What was empty when it was last on display may no longer be.
          ListEmptyComponent={hasFailed ? undefined : isRefreshing ? LoadingStateComponent : EmptyStateComponent}
          ListFooterComponent={
            hasFailed ? (
              retry
            ) : isLoadingNextPage ? (
              <Loader flex="unset" paddingVertical={20} />
            ) : FooterComponent && data?.length && !hasNextPage ? (
              <FooterComponent />
            ) : undefined
          }
          contentContainerStyle={{ flexGrow: 1, paddingBottom: getFooterBottomOffset(insets) }}
          style={[getScrollBarStyle(colors), isPlaceholderData && { opacity: 0.5 }]}
        />
      )}
    </CoreAnimations.FadeInOut>
  );
}
