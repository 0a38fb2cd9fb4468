import type { ComponentType } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Tag, type TagProps } from '@/core/ui/Tag';
import type { TagItem } from '@/core/ui/TagsHorizontalList';

type Props<Item extends TagItem> = {
  tags: readonly Item[];
  TagComponent?: ComponentType<TagProps>;
  onTagPress?: (tag: Item) => void;
  marginBetweenTags?: number;
  verticalMarginBetweenRows?: number;
  /** Without it they stand in one row. */
  maxNumberOfRows?: number;
  minNumberOfItemsPerRow?: number;
  style?: StyleProp<ViewStyle>;
};

const scrollByHalf = { gradient: true, getScrollDistance: ({ viewportWidth }: { viewportWidth: number }) => viewportWidth / 2 };

export function toRows<Item>(items: readonly Item[], maxRows = 1, minPerRow = 5): Item[][] {
  const perRow = Math.max(minPerRow, Math.ceil(items.length / maxRows));
  const rows: Item[][] = [];
  for (let start = 0; start < items.length; start += perRow) rows.push(items.slice(start, start + perRow));
  return rows;
}

/** Tags in several rows that scroll sideways together. */
export function MultiRowTagsHorizontalList<Item extends TagItem>({
  tags,
  TagComponent = Tag.Large,
  onTagPress,
  marginBetweenTags = 20,
  verticalMarginBetweenRows = 10,
  maxNumberOfRows,
  minNumberOfItemsPerRow,
  style,
}: Props<Item>) {
  return (
    <CoreScrollView
      horizontal
      bounces={false}
      horizontalScrollArrowsProps={scrollByHalf}
      style={style}
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding }}
    >
      <CoreView gap={verticalMarginBetweenRows}>
        {toRows(tags, maxNumberOfRows, minNumberOfItemsPerRow).map((row, index) => (
          <CoreView key={index} flexDirection="row" gap={marginBetweenTags}>
            {row.map((tag) => (
              <TagComponent key={tag.id} {...tag.props} onPress={onTagPress && (() => onTagPress(tag))} />
            ))}
          </CoreView>
        ))}
      </CoreView>
    </CoreScrollView>
  );
}
