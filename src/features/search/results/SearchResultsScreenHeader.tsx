/*
 * Supplies the header of the results screen, both whole and as the title part alone. The title is
 * the search field or, where the wide search header is available, a plain text.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { ScreenHeaderDefaultTitleText, useScreenHeaderHeight } from '@/core/layout/ScreenHeader';
import { SearchBar } from '@/core/ui/components/SearchBar';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useSearchQueryStore } from '../query/searchQueryStore';
import { useQueryState } from '../query/useQueryState';
import { useIsWideSearchHeaderAvailable } from '../wideSearch';

export function SearchResultsScreenHeader() {
  const { top } = useContainerSafeAreaInsets();
  // The inset is taken out of the header's height, so the title is centred in what remains below
  // it.
  return (
    <CoreView height={useScreenHeaderHeight()} paddingTop={top} paddingHorizontal={DefaultScrollViewPadding} justifyContent="center">
      <SearchResultsScreenTitle />
    </CoreView>
  );
}

/** The field itself, unless it stands in the app's header. */
export function SearchResultsScreenTitle() {
  const translate = useTranslate();
  return useIsWideSearchHeaderAvailable() ? (
    <ScreenHeaderDefaultTitleText textAlign="center">{translate('search-results.title')}</ScreenHeaderDefaultTitleText>
  ) : (
    <Field />
  );
}

/**
 * A component of its own, so that its hooks and the automatic focus come into play only when the
 * field is shown.
 */
function Field() {
  const [text, onQueryChanged] = useQueryState();
  // Selecting this one value spares the field a redraw when other parts of the store change.
  const isLoading = useSearchQueryStore((state) => state.isQueryLoading);
  return (
    <SearchBar autoFocus width="100%" query={text} onQueryChanged={onQueryChanged} isLoading={isLoading} testID="search-results-field" />
  );
}
