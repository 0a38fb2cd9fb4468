/*
 * A search field whose text lives in the screen's context and not in its own state. Each change is
 * written there, and CommunitiesListScreenContent reads it back to filter its list, so the two
 * need no link to each other.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { type ScreenProps, useScreenContext } from '@/core/layout/screenProps';
import { SearchBar } from '@/core/ui/components/SearchBar';
import type { CommunitiesListContext, CommunitiesListParams } from './communitiesListScreen';

export function CommunitiesSearchBar({ autoFocusSearch }: ScreenProps<CommunitiesListParams>) {
  const translate = useTranslate();
  const [{ searchQuery }, setContext] = useScreenContext<CommunitiesListContext>();
  return (
    <SearchBar
      width="100%"
      placeholder={translate('social.communities.search')}
      textContentType="name"
      autoFocus={autoFocusSearch}
      query={searchQuery}
      onQueryChanged={(query) => setContext({ searchQuery: query })}
      testID="communities-search"
    />
  );
}
