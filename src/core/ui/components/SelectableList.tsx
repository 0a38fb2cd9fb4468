import { useRef, useState } from 'react';
import type { LayoutChangeEvent, ScrollViewInstance, StyleProp, ViewStyle } from 'react-native';
import { type FittingStyle, FlyoutScrollView } from '@/core/layout/flyouts/FlyoutScrollView';
import { useEventCallback } from '@/core/util/hooks';
import { CoreView } from '../CoreView';
import { ListItem } from '../ListItem';

export type SelectableItem = { id: string; title: string; description?: string; testID?: string };

export type SelectableListProps = {
  items: readonly SelectableItem[];
  selectedItemId?: string;
  onSelect: (id: string) => void;
  /** How the selected one comes into view: as the first, or by scrolling to it. */
  selectedItemInitialVisualizationMethod?: 'insert-top' | 'scroll';
  /** Every row has one line. */
  itemsHeight?: 'fixed';
  /** For a place that scrolls itself. */
  noScroll?: boolean;
  topmostSeparator?: 'hidden';
  bottommostSeparator?: 'hidden';
  style?: FittingStyle;
  contentContainerStyle?: StyleProp<ViewStyle>;
};

/** Rows of which one is chosen. */
export function SelectableList({
  items,
  selectedItemId,
  onSelect,
  selectedItemInitialVisualizationMethod: method = 'scroll',
  itemsHeight,
  noScroll,
  topmostSeparator,
  bottommostSeparator,
  style,
  contentContainerStyle,
}: SelectableListProps) {
  // One for all time: else a choice among 250 countries draws each of them again.
  const select = useEventCallback(onSelect);
  const scrollView = useRef<ScrollViewInstance>(null);
  const hasScrolled = useRef(false);
  // Leaves the rows before it half in view, so that people see that there are more.
  const showSelected = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    if (!hasScrolled.current) scrollView.current?.scrollTo({ y: Math.max(0, layout.y - 1.5 * layout.height), animated: false });
    hasScrolled.current = true;
  };
  // A choice doesn't move the rows under the finger.
  const [topId] = useState(method === 'insert-top' ? selectedItemId : undefined);
  const shown = items.toSorted((a, b) => Number(b.id === topId) - Number(a.id === topId));
  const rows = shown.map((item, index) => (
    <CoreView key={item.id} onLayout={item.id === selectedItemId && !noScroll ? showSelected : undefined}>
      <ListItem.Master
        id={item.id}
        title={item.title}
        titleNumberOfLines={itemsHeight && 1}
        description={item.description}
        testID={item.testID}
        leftColumn
        selected={item.id === selectedItemId}
        topSeparator={index > 0 || topmostSeparator !== 'hidden'}
        bottomSeparator={index === shown.length - 1 && bottommostSeparator !== 'hidden'}
        onPress={select}
      />
    </CoreView>
  ));
  return noScroll ? (
    <CoreView role="radiogroup" style={[style, contentContainerStyle]}>
      {rows}
    </CoreView>
  ) : (
    <FlyoutScrollView ref={scrollView} role="radiogroup" style={style} contentContainerStyle={contentContainerStyle}>
      {rows}
    </FlyoutScrollView>
  );
}
