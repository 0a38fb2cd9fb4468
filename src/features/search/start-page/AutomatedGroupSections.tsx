/*
 * Draws the start page of the search as one scrolling column: the featured instruments, the groups
 * of automated lists, then the folders to browse. Groups, lists and the active list of each group
 * come from the store; loading flags and the retry come in as props. A group either previews its
 * active list as cards, with tags to switch between lists, or shows only tags that open a list on
 * its own screen. Picks from cards, from featured tags and from an opened list all go through
 * `useSelectInstrumentFromSearch`, so they are handled alike. Lists and folders fail separately,
 * and each shows its own retry in its place.
 */
import { useMemo } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { Icon } from '@/core/ui/Icon';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { range } from '@/core/util/collections';
import { EmptyArray } from '@/core/util/empty';
import { useEventCallback } from '@/core/util/hooks';
import { InstrumentsTagsHorizontalList } from '@/features/instruments/InstrumentsTagsHorizontalList';
import { dismissKeyboardOnDrag } from '@/platform/keyboard';
import { getHasFeaturedList } from '../automatedListCalls';
import { getAutomatedListGroupTitle } from '../automatedLists';
import { useSearchRootFolderIds } from '../folders/searchFolders';
import { SearchRootFoldersList } from '../folders/SearchFoldersList';
import { instrumentsListScreen } from '../instrument-lists/instrumentsListScreen';
import { InstrumentsListEmptyState } from '../instrument-lists/InstrumentsListStates';
import { useAutomatedList } from '../instrument-lists/useAutomatedList';
import { InstrumentCardListSkeleton, InstrumentCardListView } from '../InstrumentCardListView';
import { RecentlyViewedInstrumentsBar } from '../recents/RecentlyViewedInstrumentsBar';
import { useSelectInstrumentFromSearch } from '../results/useSelectInstrumentFromSearch';
import type { SearchScreenParams } from '../searchParams';
import { useIsWideSearchLayout } from '../wideSearch';
import { AutomatedListsTagBar, AutomatedTagBarSkeleton } from './AutomatedListsTagBar';
import { useGetFeaturedList } from './featuredList';
import { InstrumentCardPresets, useInstrumentCardWidth } from './InstrumentCard';
import { SearchV2Enabled } from './searchConstants';
import {
  type AutomatedInstrumentsGroup,
  type AutomatedListsRoot,
  selectActiveListIdByGroupId,
  getAutomatedInstrumentList,
  getSearchScreenListsAutomatedGroups,
  searchScreenListsSlice,
} from './searchScreenListsSlice';
import type { useFetchInitialSearchInfo } from './useFetchInitialSearchInfo';

/**
 * Shared by the skeleton, the preview and the card that shows all, so that they stay equally large
 * when one takes the place of another.
 */
const AutomatedGroupInstrumentCardSize = 'Large';
/**
 * Space above a group without a visible title. The skeleton uses the same number as its top
 * margin, so the content lands where its placeholder was.
 */
const TITLE_ROOM = 23;

/** What the search begins with: what moves today, and lists and folders to look through. */
export function AutomatedGroupSections({
  haveListsFailed,
  haveFoldersFailed,
  ...retry
}: Pick<ReturnType<typeof useFetchInitialSearchInfo>, 'haveListsFailed' | 'haveFoldersFailed' | 'isLoading' | 'onRetry'>) {
  const translate = useTranslate();
  const groups = useReduxState(getSearchScreenListsAutomatedGroups);
  // Depends on the mode of this search, so the same stored folders can give a heading in one mode
  // and none in another. A failure brings the heading too; otherwise the retry below would stand
  // there without a title.
  const hasFolders = useSearchRootFolderIds(useScreenProps<SearchScreenParams>().mode).length > 0;
  return (
    <CoreScrollView {...dismissKeyboardOnDrag} contentContainerStyle={{ paddingBottom: 20 }}>
      <AutomatedGroupSectionsHeader />
      {haveListsFailed && <Retry flex="unset" padding={20} {...retry} />}
      {groups.map((group) => (
        <AutomatedGroupSectionItem key={group.id} group={group} />
      ))}
      {/* Whoever searches doesn't wait for them. */}
      {retry.isLoading && groups.length === 0 && !haveListsFailed && (
        <CoreView marginLeft={DefaultScrollViewPadding} marginBottom={20}>
          <AutomatedGroupsSkeleton count={2} />
        </CoreView>
      )}
      {(hasFolders || haveFoldersFailed) && <GroupHeader title={translate('UIControls.browse')} />}
      <SearchRootFoldersList />
      {haveFoldersFailed && <Retry flex="unset" padding={20} {...retry} />}
    </CoreScrollView>
  );
}

/**
 * Gives an array without a wrapper, so margins at the sides are up to the caller. A count of 2
 * gives two blocks, each with a row of tags above a row of cards.
 */
export const AutomatedGroupsSkeleton = ({ count }: { count: number }) =>
  range(0, count).map((index) => (
    <CoreView key={index} marginTop={TITLE_ROOM} gap={15}>
      <AutomatedTagBarSkeleton />
      <InstrumentCardListSkeleton size={AutomatedGroupInstrumentCardSize} />
    </CoreView>
  ));

/**
 * Shows one of three things: the featured list once it is in the store, a skeleton while it may
 * still come, or nothing. The skeleton also needs `getHasFeaturedList()`, so no room is held for a
 * list that isn't expected.
 */
function AutomatedGroupSectionsHeader() {
  const isWide = useIsWideSearchLayout();
  // After a failure `error` can still be set while `isLoading` is true again. With no id known
  // either, that case draws nothing.
  const { data: featuredId, isLoading, error } = useGetFeaturedList();
  // The request gives only an id; the list itself is looked up in the store. Between the two, the
  // id is known and the list is not, which keeps the skeleton up.
  const list = useReduxState((state: AutomatedListsRoot) => getAutomatedInstrumentList(state, featuredId));
  return (
    <>
      {isWide && !SearchV2Enabled && <RecentlyViewedInstrumentsBar hasTitle hasBottomSeparator />}
      {list ? (
        <FeaturedListTagBar listId={list.id} />
      ) : (
        // While a failed one is asked for again its place stays taken back: what stands below would jump.
        ((isLoading && !error) || featuredId !== undefined) &&
        getHasFeaturedList() && (
          <CoreView marginLeft={DefaultScrollViewPadding} marginVertical={6}>
            <AutomatedTagBarSkeleton />
          </CoreView>
        )
      )}
    </>
  );
}

/**
 * An upper limit: a list of 8 shows all 8, one of 40 its first 15.
 */
const FEATURED_COUNT = 15;

function FeaturedListTagBar({ listId }: { listId: number }) {
  const select = useSelectInstrumentFromSearch('featured-list');
  const all = useAutomatedList(listId).list?.instrumentSet?.instruments;
  // Keeps the same array between renders as long as the instruments are the same, so the
  // horizontal list isn't handed new data each time.
  const tickers = useMemo(() => all?.slice(0, FEATURED_COUNT) ?? EmptyArray, [all]);
  // Covers both a list that is still without its instruments and an empty one. Returning here also
  // leaves out the separator, which would otherwise stand alone. It has to come after the hooks.
  if (tickers.length === 0) return null;
  return (
    <>
      <InstrumentsTagsHorizontalList
        tickers={tickers}
        showDeviations
        noStroke
        initialNumToRender={3}
        onInstrumentPress={({ ticker }) => select(ticker)}
        testID="featured-instruments"
      />
      <HorizontalSeparator marginTop={10} />
    </>
  );
}

/**
 * Puts a title or an empty strip above a group and decides which parts of it are drawn. With a
 * preview the title is left out even if there is one, and tags appear only when there are at least
 * two lists to choose from. Without a preview even a single list gets its tag, since that is the
 * way to open it.
 */
function AutomatedGroupSectionItem({ group }: { group: AutomatedInstrumentsGroup }) {
  const translate = useTranslate();
  const { content, previewEnabled } = group;
  // Leaves no gap behind, because the margins below belong to the view that isn't drawn. It also
  // means that `content[0]` exists further down.
  if (content.length === 0) return null;
  const title = getAutomatedListGroupTitle(group, translate);
  return (
    <CoreView marginBottom={previewEnabled ? 0 : 15} testID={`automated-group-${group.id}`}>
      {title && !previewEnabled ? (
        <CoreText.ContentTitle plain role="heading" lineHeight="compact" marginHorizontal={DefaultScrollViewPadding} marginVertical={10}>
          {title}
        </CoreText.ContentTitle>
      ) : (
        <CoreView height={TITLE_ROOM} />
      )}
      <AutomatedGroupContent
        group={group}
        shouldRenderCardList={previewEnabled}
        shouldRenderTagBar={!previewEnabled || content.length > 1}
      />
    </CoreView>
  );
}

/**
 * At least one flag is true. Preview with one list: cards only. Preview with three lists: both. No
 * preview: tags only.
 */
type ContentProps = { group: AutomatedInstrumentsGroup; shouldRenderCardList: boolean; shouldRenderTagBar: boolean };

/**
 * Connects tags and cards. With cards, a tag makes its list the active one and the preview
 * follows; without them, nothing is active and a tag opens its list. The preview is keyed by the
 * list id, so switching mounts a new one and no scroll position or other local state carries over.
 */
function AutomatedGroupContent({ group: { id, content, previewCount }, shouldRenderCardList, shouldRenderTagBar }: ContentProps) {
  // Until the customer chooses, the first list counts. For content 7, 9 that is 7; after a tap on
  // 9 the store holds 9 for this group, and other groups keep their own choice.
  const activeListId = useReduxState(selectActiveListIdByGroupId)[id] ?? content[0];
  const openList = useOpenList();
  const activate = (listId: number) => dispatch(searchScreenListsSlice.actions.setActiveListIdByGroupId({ [id]: listId }));
  return (
    <CoreView gap={15} marginBottom={shouldRenderCardList ? 20 : 0}>
      {shouldRenderTagBar && (
        <AutomatedListsTagBar
          automatedListsIds={content}
          activeListId={shouldRenderCardList ? activeListId : undefined}
          onListTagPress={shouldRenderCardList ? activate : openList}
          testID={`group-${id}`}
        />
      )}
      {shouldRenderCardList && <ListPreview key={activeListId} listId={activeListId} count={previewCount} onShowAll={openList} />}
    </CoreView>
  );
}

/** What is picked there goes to whoever asked this search. */
function useOpenList(): (id: number) => void {
  // Mode and source belong to this search and are handed on, so the list screen acts for the same
  // purpose as the screen it was opened from.
  const { mode, sourceUI } = useScreenProps<SearchScreenParams>();
  const select = useSelectInstrumentFromSearch('instrument-list-screen');
  return (id) => void instrumentsListScreen.open({ id, sourceUI, hideHeader: false, searchContext: { mode }, onInstrumentPress: select });
}

/**
 * Shows the first `count` instruments of one list, with a last card that opens the whole list.
 * `undefined` instruments mean not loaded yet and are drawn as loading; an empty array is a real
 * answer and gets the empty state.
 */
function ListPreview({ listId, count, onShowAll }: { listId: number | undefined; count: number; onShowAll: (id: number) => void }) {
  const select = useSelectInstrumentFromSearch('instrument-list-screen');
  // The wrapper passes on the ticker alone, whatever else the card list may hand to its callback.
  const press = useEventCallback((ticker: string) => select(ticker));
  const { list, isLoading, shouldShowRetry, retry } = useAutomatedList(listId);
  const all = list?.instrumentSet?.instruments;
  const tickers = useMemo(() => all?.slice(0, count) ?? EmptyArray, [all, count]);
  // This is a component type, not an element. A new function on each render would be a new type to
  // React, which would unmount and mount the card again; hence the memo. There is no footer while
  // the list is unknown, not loaded or empty.
  const ShowAll = useMemo(
    () => (listId !== undefined && all?.length ? () => <ShowAllCard onPress={() => onShowAll(listId)} /> : undefined),
    // oxlint-disable-next-line react/exhaustive-deps -- the function does the same
    [listId, all?.length],
  );
  // Stands below the hooks because they have to run in the same order on every render, whether the
  // list is empty or not.
  if (all?.length === 0) return <InstrumentsListEmptyState />;
  return (
    <InstrumentCardListView
      size={AutomatedGroupInstrumentCardSize}
      tickers={tickers}
      onInstrumentCardPress={press}
      isLoading={isLoading || !all}
      shouldShowRetry={shouldShowRetry}
      retry={retry}
      ListFooterComponent={ShowAll}
      testID="group-cards"
    />
  );
}

/**
 * Takes height and corners from the card preset and its width from the hook for the same size, so
 * it lines up with the instrument cards before it.
 */
function ShowAllCard({ onPress }: { onPress: () => void }) {
  const translate = useTranslate();
  const { height, borderRadius } = InstrumentCardPresets[AutomatedGroupInstrumentCardSize];
  const width = useInstrumentCardWidth(AutomatedGroupInstrumentCardSize);
  return (
    <CoreView
      {...{ height, width, borderRadius }}
      alignItems="center"
      justifyContent="center"
      gap={8}
      backgroundColor="altBackground"
      onPress={onPress}
      testID="show-whole-list"
    >
      <Icon name="direction-direction-forward-thickness-default" size={20} color="brand" />
      <CoreText.DescriptionStrong lineHeight="compact">{translate('UIControls.showAll')}</CoreText.DescriptionStrong>
    </CoreView>
  );
}
