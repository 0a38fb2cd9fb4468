import { type ReactNode, useDeferredValue, useMemo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIsAfterInitialInteractions } from '@/core/layout/interactions';
import { useOnce } from '@/core/util/hooks';
import type { BottomActionsProps } from '../BottomActions';
import { CoreScrollView, type CoreScrollViewProps } from '../CoreScrollView';
import { CoreView, type CoreViewProps } from '../CoreView';
import { DefaultScrollViewPadding } from '../scrollInsets';
import { showAlert } from './alerts';
import { QuestionHeader } from './QuestionHeader';
import { SearchBar } from './SearchBar';
import { SearchNoResults, SearchNoResultsStandardTopMargin } from './SearchNoResults';
import { SelectableList } from './SelectableList';
import { useSearchableList } from './useSearchableList';

type Props = {
  headerText: string;
  items: readonly { id: string; title: string }[];
  selectedItemId?: string;
  onSelect: (id: string) => void;
  bottomActionsProps: BottomActionsProps;
  scrollViewProps?: Omit<CoreScrollViewProps, 'children' | 'bottomActionsProps'>;
  onHeaderContainerLayout?: CoreViewProps['onLayout'];
  searchBarTestId?: string;
  testID?: string;
};

/** As many as a screen shows at first: the others come once it has opened. */
const FIRST_ROWS = 15;
/** After the scroll view's own reload button and the heading. */
const STICKY = [2];

/** The body of a screen that asks for one of many. The search field stays in view. */
export function SearchSelectableList({
  headerText,
  items,
  selectedItemId,
  onSelect,
  bottomActionsProps,
  scrollViewProps,
  onHeaderContainerLayout,
  searchBarTestId,
  testID,
}: Props): ReactNode {
  const translate = useTranslate();
  // What was chosen before is in view at once, and stays where it is.
  const leading = useOnce(selectedItemId);
  const ordered = useMemo(
    () => [...items.filter(({ id }) => id === leading), ...items.filter(({ id }) => id !== leading)],
    [items, leading],
  );
  const { searchResult, searchQuery, onSearchQueryChange } = useSearchableList(ordered);
  const isOpen = useIsAfterInitialInteractions();
  const first = searchResult.slice(0, FIRST_ROWS);
  const deferred = useDeferredValue(isOpen ? searchResult : first);
  // After a search that found nothing, the first rows don't wait for the others.
  const shown = deferred.length > 0 ? deferred : first;
  const isSelected = ({ id }: { id: string }) => id === selectedItemId;
  const { primaryButton } = bottomActionsProps;
  // Who searches has another answer in mind than the one that is out of sight.
  const isSelectedHidden = items.some(isSelected) && !searchResult.some(isSelected);
  const actions = isSelectedHidden && {
    ...bottomActionsProps,
    primaryButton: { ...primaryButton, faded: true, onPress: () => showAlert(translate('Error.answerRequired')) },
  };
  return (
    <CoreScrollView testID={testID} stickyHeaderIndices={STICKY} {...scrollViewProps} bottomActionsProps={actions || bottomActionsProps}>
      <QuestionHeader headerText={headerText} onContainerLayout={onHeaderContainerLayout} />
      <CoreView backgroundColor="mainBackground" paddingHorizontal={DefaultScrollViewPadding} paddingTop={5} paddingBottom={10}>
        <SearchBar
          takesKeys
          query={searchQuery}
          onQueryChanged={onSearchQueryChange}
          foundCount={searchResult.length}
          testID={searchBarTestId}
        />
      </CoreView>
      {shown.length > 0 ? (
        <SelectableList
          noScroll
          items={shown}
          selectedItemId={selectedItemId}
          // What is on its way stays as it was at the press.
          onSelect={(id) => primaryButton?.loading || onSelect(id)}
          topmostSeparator="hidden"
          bottommostSeparator="hidden"
        />
      ) : (
        <SearchNoResults flex="unset" marginTop={SearchNoResultsStandardTopMargin} />
      )}
    </CoreScrollView>
  );
}
