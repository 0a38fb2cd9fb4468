/*
 * Turns folder ids into rows that open the folders. The ids are looked up among the folders for
 * the screen's `mode`, and the root list feeds the same component with the ids that this mode
 * begins with.
 */
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useScreenProps } from '@/core/layout/screenProps';
import { ListItem } from '@/core/ui/ListItem';
import type { SearchScreenParams } from '../searchParams';
import { getSearchFolderText, onSearchFolderPressed } from './openSearchFolder';
import { useSearchFoldersByIdForSearchMode, useSearchRootFolderIds } from './searchFolders';

/** Rows that open folders, each with how much it holds. */
export function SearchFoldersList({ folderIds }: { folderIds: readonly number[] }) {
  const params = useScreenProps<SearchScreenParams>();
  const translate = useTranslate();
  const format = useNumberFormatter('max-precision', 0);
  const foldersById = useSearchFoldersByIdForSearchMode(params.mode);
  // An id with no folder in this mode drops out: ids 1, 2, 3 without folder 2 make two rows. The
  // separators go by this shortened list, so the last row on display has none.
  const folders = folderIds.flatMap((id) => foldersById[id] ?? []);
  return folders.map((folder, index) => {
    // An undefined count leaves the right side empty, while 0 is shown as a number.
    const count = folder.instrumentsCountIncludingSubfoldersRecursive;
    return (
      <ListItem.RightArrow
        key={folder.id}
        title={getSearchFolderText(translate, folder.localizationKey, folder.fallbackText)}
        rightText={count === undefined ? undefined : format(count)}
        rightTextMonospacedDigits
        bottomSeparator={index < folders.length - 1}
        onPress={() => onSearchFolderPressed(params, folder, translate)}
        testID={`search-folder-${folder.id}`}
      />
    );
  });
}

/** Those that the search begins with. */
export const SearchRootFoldersList = () => (
  <SearchFoldersList folderIds={useSearchRootFolderIds(useScreenProps<SearchScreenParams>().mode)} />
);
