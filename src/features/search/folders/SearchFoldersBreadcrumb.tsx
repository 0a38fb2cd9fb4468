/*
 * Draws the folder history as a row of names with arrows between them: the last as a heading, the
 * earlier ones as ways back. It holds no state of its own, so the row follows the history in the
 * screen's properties.
 */
import { useScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { Icon } from '@/core/ui/Icon';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import type { SearchScreenParams } from '../searchParams';

/** The way to the folder on display; a press on an earlier one leads back there. */
export function SearchFoldersBreadcrumb({ horizontalInset = DefaultScrollViewPadding }: { horizontalInset?: number }) {
  const { folderNavigationHistory, navigation } = useScreenProps<SearchScreenParams>();
  // The distance from this index is the number of steps back: of three folders, the first calls
  // `goBack(2)` and the second `goBack(1)`. This needs each folder in the history to be one step
  // of navigation. An empty history gives -1 and a row without names.
  const last = folderNavigationHistory.length - 1;
  return (
    <CoreScrollView
      horizontal
      flex="unset"
      flexGrow={0}
      contentContainerStyle={{ alignItems: 'center', gap: 4, paddingHorizontal: horizontalInset, paddingVertical: 8 }}
      testID="search-folders-breadcrumb"
    >
      {folderNavigationHistory.map(({ name }, index) =>
        index === last ? (
          <CoreText.ContentTitle key={index} plain role="heading" lineHeight="compact">
            {name}
          </CoreText.ContentTitle>
        ) : (
          [
            <CoreText.ContentLight key={index} plain color="text2" lineHeight="compact" onPress={() => navigation?.goBack(last - index)}>
              {name}
            </CoreText.ContentLight>,
            <Icon
              key={`${index}-next`}
              name="direction-direction-forward-thickness-default"
              size={10}
              containerSize={16}
              color="altIcon"
            />,
          ]
        ),
      )}
    </CoreScrollView>
  );
}
