/*
 * Lays out tags in a sideways scroller and, if asked, centres the selected one. Layout events fill
 * two refs, the width of the view and the place of each tag, from which showSelected works out the
 * offset. It runs after a change of selection, with animation, and after layouts, without, because
 * on the first render nothing has been measured yet.
 */
import { type ComponentType, type Ref, memo, useEffect, useImperativeHandle, useRef } from 'react';
import type { LayoutRectangle, ScrollViewInstance, StyleProp, ViewStyle } from 'react-native';
import { CoreScrollView } from './CoreScrollView';
import { CoreView } from './CoreView';
import { DefaultScrollViewPadding } from './scrollInsets';
import { Tag, type TagProps } from './Tag';

/**
 * The id serves as React key, as key of the measured places and for the match with selectedTagId,
 * so it must be unique within a list. Margins, onPress and selected in props are overridden by the
 * list.
 */
export type TagItem = { id: string; props: Partial<TagProps> };

type Props<Item extends TagItem> = {
  ref?: Ref<ScrollViewInstance>;
  tags: readonly Item[];
  TagComponent?: ComponentType<TagProps>;
  selectedTagId?: string;
  onTagPress?: (tag: Item) => void;
  marginBetweenTags?: number;
  /** Keeps the selected tag in view. */
  scrollToSelectedTag?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

const BLEED = 6;

/** Tags in one row that scrolls sideways. */
export const TagsHorizontalList = memo(function TagsHorizontalList<Item extends TagItem>({
  ref,
  tags,
  TagComponent = Tag.Large,
  selectedTagId,
  onTagPress,
  marginBetweenTags = 10,
  scrollToSelectedTag = false,
  style,
  testID,
}: Props<Item>) {
  const scrollView = useRef<ScrollViewInstance>(null);
  // The list needs the scroll view itself, so the caller's ref is given the same instance rather
  // than attached directly.
  useImperativeHandle(ref, () => scrollView.current as ScrollViewInstance);
  // Measurements live in refs since only scrolling reads them; a new one need not render the list
  // again.
  const width = useRef(0);
  const places = useRef(new Map<string, LayoutRectangle>()).current;

  const showSelected = (animated: boolean) => {
    const place = selectedTagId !== undefined && places.get(selectedTagId);
    // Centres the tag: in a view 300 wide, a tag 80 wide at 400 gives 400 - 110 = 290. One at 20
    // would give -90, which is raised to 0. A width of 0 means that the view is not measured yet.
    if (scrollToSelectedTag && place && width.current) {
      scrollView.current?.scrollTo({ x: Math.max(0, place.x - (width.current - place.width) / 2), animated });
    }
  };
  // oxlint-disable-next-line react/exhaustive-deps -- only another selection scrolls
  useEffect(() => showSelected(true), [selectedTagId]);

  return (
    <CoreScrollView
      ref={scrollView}
      horizontal
      // A scroll view cuts off rings and touches that go beyond its content.
      marginTop={-BLEED}
      marginBottom={-BLEED}
      contentContainerStyle={{ paddingVertical: BLEED }}
      // By itself it grows, on phones to whatever height the page has left.
      style={[{ flexGrow: 0 }, style]}
      horizontalScrollArrowsProps={{ small: true, gradient: true }}
      onLayout={({ nativeEvent }) => {
        width.current = nativeEvent.layout.width;
        showSelected(false);
      }}
    >
      {tags.map((tag, index) => {
        const selected = tag.id === selectedTagId;
        return (
          <CoreView
            key={tag.id}
            onLayout={({ nativeEvent }) => {
              // Tag and view may report their layouts in either order; as both handlers try to
              // scroll, the later one finds all it needs.
              places.set(tag.id, nativeEvent.layout);
              if (selected) showSelected(false);
            }}
          >
            <TagComponent
              testID={`${testID ? `${testID}-` : ''}${selected ? 'selected-' : ''}${index}-tag-component-${tag.id}`}
              {...tag.props}
              marginLeft={index === 0 ? DefaultScrollViewPadding : marginBetweenTags}
              marginRight={index === tags.length - 1 ? DefaultScrollViewPadding : 0}
              onPress={onTagPress && (() => onTagPress(tag))}
              selected={selected}
            />
          </CoreView>
        );
      })}
    </CoreScrollView>
  );
}) as <Item extends TagItem>(props: Props<Item>) => React.ReactNode;
