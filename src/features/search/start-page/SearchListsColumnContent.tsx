import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { Retry } from '@/core/ui/Retry';
import { InstrumentListTag } from '@/features/watchlists/InstrumentListTag';
import { getAutomatedListGroupTitle, getAutomatedListTitle } from '../automatedLists';
import { onSearchFolderPressed } from '../folders/openSearchFolder';
import { useSearchFoldersByIdForSearchMode } from '../folders/searchFolders';
import { SearchListsColumnFolders } from '../folders/SearchListsColumnFolders';
import { instrumentsListScreen } from '../instrument-lists/instrumentsListScreen';
import { useSearchQueryStore } from '../query/searchQueryStore';
import { instrumentsRecentsScreen } from '../recents/instrumentsRecentsScreen';
import { SearchListsColumnRecents } from '../recents/SearchListsColumnRecents';
import type { SearchScreenParams } from '../searchParams';
import { selectShouldRenderSearchContent } from '../searchSlice';
import { useWideSearchRecentsViewMode } from '../wideSearch';
import { SearchListsColumnSkeleton } from './searchLayoutValues';
import { type SearchListsColumnItem, useSelectedInstrumentList, useSelectedItemState } from './searchListsColumn';
import { type AutomatedListsRoot, getSearchScreenListsAutomatedGroups } from './searchScreenListsSlice';
import { useFetchInitialSearchInfo } from './useFetchInitialSearchInfo';

/** All that the search can show in a wide window, to choose from. */
export function SearchListsColumnContent(params: ScreenProps<SearchScreenParams>) {
  const translate = useTranslate();
  const { hasRetry, haveListsFailed, haveFoldersFailed, ...retry } = useFetchInitialSearchInfo(useSelectedInstrumentList());
  const isReady = useReduxState(selectShouldRenderSearchContent);
  const groups = useReduxState(getSearchScreenListsAutomatedGroups);
  const listsById = useReduxState((state: AutomatedListsRoot) => state.automatedLists.automatedListsById);
  const foldersById = useSearchFoldersByIdForSearchMode(params.mode);
  const hasRecents = useWideSearchRecentsViewMode() === 'left-column';
  const [selected, select] = useSelectedItemState();
  const openList = useBoundScreenOpener(instrumentsListScreen.open);
  const openRecents = useBoundScreenOpener(instrumentsRecentsScreen.open);

  const choose = (item: SearchListsColumnItem) => {
    select(item);
    // The results would lie over it.
    useSearchQueryStore.getState().resetData();
    const options = { behaviour: 'reset', disableAnimation: true } as const;
    if (item.type === 'list') return openList({ id: item.id, sourceUI: 'search-left-column', hideHeader: true }, options);
    if (item.type === 'recents') return openRecents({}, options);
    if (foldersById[item.id]) return onSearchFolderPressed(params, foldersById[item.id]!, translate, options);
  };

  if (hasRetry) return <Retry {...retry} />;
  const areListsAwaited = retry.isLoading && groups.length === 0 && !haveListsFailed;
  if (!isReady || areListsAwaited) return <SearchListsColumnSkeleton />;
  return (
    <CoreScrollView contentContainerStyle={{ paddingVertical: 10 }}>
      {hasRecents && (
        <SearchListsColumnRecents
          selected={selected?.type === 'recents'}
          onRecentsPress={() => choose({ type: 'recents' })}
          marginHorizontal={10}
          marginVertical={5}
        />
      )}
      {haveListsFailed && <Retry flex="unset" padding={20} {...retry} />}
      {groups.map((group) => (
        <CoreView key={group.id} marginBottom={5}>
          <GroupHeader title={getAutomatedListGroupTitle(group, translate)} />
          <CoreView paddingHorizontal={10}>
            {group.content.map((id) => {
              const list = listsById[id];
              return (
                list && (
                  <InstrumentListTag
                    key={id}
                    text={getAutomatedListTitle(list, translate)}
                    emoji={list.metadata.icon}
                    selected={selected?.type === 'list' && selected.id === id}
                    onPress={() => choose({ type: 'list', id })}
                  />
                )
              );
            })}
          </CoreView>
        </CoreView>
      ))}
      {haveFoldersFailed && <Retry flex="unset" padding={20} {...retry} />}
      <SearchListsColumnFolders
        selectedFolderId={selected?.type === 'folder' ? selected.id : undefined}
        onFolderPress={(id) => choose({ type: 'folder', id })}
      />
    </CoreScrollView>
  );
}
