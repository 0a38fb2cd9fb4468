/*
 * Puts either the folder breadcrumb or the ordinary search title into the screen header, by
 * whether the wide search header is available. The screen's content asks the same hook, so the
 * breadcrumb shows in one of the two places and not in both.
 */
import type { ScreenProps } from '@/core/layout/screenProps';
import type { SearchScreenParams } from '../searchParams';
import { SearchScreenTitleComponent } from '../SearchScreenHeaderTitle';
import { useIsWideSearchHeaderAvailable } from '../wideSearch';
import { SearchFoldersBreadcrumb } from './SearchFoldersBreadcrumb';

/** The field that searches takes the header, where the app's own header has none. */
export const useSearchBreadcrumbPosition = (): 'screen-header' | 'screen-content' =>
  useIsWideSearchHeaderAvailable() ? 'screen-header' : 'screen-content';

export function SearchFoldersScreenHeader(props: ScreenProps<SearchScreenParams>) {
  return useSearchBreadcrumbPosition() === 'screen-header' ? (
    <SearchFoldersBreadcrumb horizontalInset={0} />
  ) : (
    <SearchScreenTitleComponent {...props} />
  );
}
