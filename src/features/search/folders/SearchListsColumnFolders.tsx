/*
 * Lists the root folders for the current search mode as tags under a heading, marks the selected
 * one and reports a press by folder id. The order comes from the root ids and the texts from the
 * folder map. Both hooks must get the same mode, or a watchlists folder could be in one and not in
 * the other.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useScreenProps } from '@/core/layout/screenProps';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { InstrumentListTag } from '@/features/watchlists/InstrumentListTag';
import type { SearchScreenParams } from '../searchParams';
import { getSearchFolderText } from './openSearchFolder';
import { useSearchFoldersByIdForSearchMode, useSearchRootFolderIds } from './searchFolders';

type Props = { onFolderPress: (id: number) => void; selectedFolderId?: number };

/** The folders among the lists of a wide window. */
export function SearchListsColumnFolders({ onFolderPress, selectedFolderId }: Props) {
  const { mode } = useScreenProps<SearchScreenParams>();
  const translate = useTranslate();
  const foldersById = useSearchFoldersByIdForSearchMode(mode);
  return (
    <>
      <GroupHeader title={translate('UIControls.browse')} />
      <CoreView gap={10} paddingHorizontal={10} paddingBottom={10}>
        {useSearchRootFolderIds(mode).map((id) => {
          // Ids and map come from separate hooks, so an id may have no folder; it draws nothing.
          const folder = foldersById[id];
          return (
            folder && (
              <InstrumentListTag
                key={id}
                text={getSearchFolderText(translate, folder.localizationKey, folder.fallbackText)}
                selected={id === selectedFolderId}
                onPress={() => onFolderPress(id)}
              />
            )
          );
        })}
      </CoreView>
    </>
  );
}
