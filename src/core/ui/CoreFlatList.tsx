import { FlashList, type FlashListProps, type FlashListRef, type ListRenderItemInfo } from '@shopify/flash-list';
import {
  type ComponentType,
  Fragment,
  type ReactElement,
  type Ref,
  createContext,
  createElement,
  isValidElement,
  useContext,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from 'react';
import { type LayoutChangeEvent, Platform, StyleSheet, View, type ViewInstance, type ViewProps, type ViewStyle } from 'react-native';
import Animated, { type ScrollHandlerProcessed } from 'react-native-reanimated';
import { useModalInfo } from '@/core/layout/layoutContexts';
import { useEventCallback, useValueDidUpdate } from '@/core/util/hooks';
import { useReadingOrder } from '@/platform/readingOrder';
import { CoreView } from './CoreView';
import { type Reload, ReloadButton, useRefreshControl } from './ReloadButton';
import { getScrollBarStyle } from './scrollBar';
import { DefaultScrollEventThrottle, useBottomActionsContainerStyle, useScrollIndicatorInsets } from './scrollInsets';
import { useColors } from './theme';

export type CoreFlatListProps<Item> = Omit<FlashListProps<Item>, keyof Reload | 'onScroll'> &
  Reload & {
    ref?: Ref<FlashListRef<Item>>;
    /** Also one of `useAnimatedScrollHandler`, which runs off the script thread. */
    onScroll?: FlashListProps<Item>['onScroll'] | ScrollHandlerProcessed;
    /** `offset` lets rows stay below a bar that lies over the list; it also keeps that much room above the first row. */
    stickyHeaderConfig?: FlashListProps<Item>['stickyHeaderConfig'];
    /** What its rows were searched or sorted by: with another they begin at the top, rather than where one of the earlier rows stood. */
    searchedBy?: string;
  };

const AnimatedFlashList = Animated.createAnimatedComponent(FlashList) as unknown as <Item>(props: CoreFlatListProps<Item>) => ReactElement;

const toElement = (Content: ComponentType<object> | ReactElement | null | undefined) =>
  Content && (isValidElement(Content) ? Content : createElement(Content as ComponentType));

const styles = StyleSheet.create({ row: { width: '100%' } });

const RowCountContext = createContext({ current: Infinity });

/** A row that has just gone may still tell its size: the list has no place for it any more, and would throw. */
function Cell({ index, onLayout, style, ...props }: ViewProps & { ref?: Ref<ViewInstance>; index: number }) {
  const count = useContext(RowCountContext);
  const { position, width } = StyleSheet.flatten(style) ?? {};
  return (
    <View
      {...props}
      // The list measures its own width too small in a modal that still grows.
      style={position === 'absolute' && width !== undefined ? [style, styles.row] : style}
      id={useReadingOrder(index)}
      onLayout={(event: LayoutChangeEvent) => void (index < count.current && onLayout?.(event))}
    />
  );
}

/**
 * For a list whose rows keep nothing, or give a key to what does: a row that scrolls in takes over the views of one that has left, which is
 * quicker. Views that were pressed or focused go with their row: a press, a menu or the focus would pass to another item.
 */
export function ReusedCell({ children, ...props }: Parameters<typeof Cell>[0]) {
  const [row, separator] = children as unknown as [ReactElement<{ children: ReactElement }>, ReactElement | null];
  const views = useRef({ key: row.key, isTouched: false, generation: 0 }).current;
  if (views.key !== row.key)
    Object.assign(views, { key: row.key, isTouched: false, generation: views.generation + Number(views.isTouched) });
  const touch = () => void (views.isTouched = true);
  return (
    <Cell {...props} onTouchStart={touch} onPointerDown={touch} onFocus={touch}>
      <Fragment key={views.generation}>{row.props.children}</Fragment>
      {separator}
    </Cell>
  );
}

/** By itself a list scrolls with the first row in view, wherever that goes. */
export const keepsNoRowInPlace = { disabled: true };

const stickyRows = { useNativeDriver: Platform.OS !== 'web' };

/** In a modal that is as high as its content, a list is as high as its rows. It needs some room to draw them. */
function useFittingHeight({ horizontal, onContentSizeChange }: Pick<FlashListProps<unknown>, 'horizontal' | 'onContentSizeChange'>) {
  const autosize = useModalInfo()?.autosize;
  const [rowsHeight, setRowsHeight] = useState<number>();
  if (!autosize || horizontal) return undefined;
  return {
    style: { flex: 0, flexShrink: 1, flexBasis: rowsHeight ?? autosize.maxHeight },
    onContentSizeChange(width: number, height: number) {
      onContentSizeChange?.(width, height);
      if (height > 0) setRowsHeight(height);
    },
  };
}

/** The virtualised list. Make `renderItem` outside the component, or remember it: a new one draws every row again. */
export function CoreFlatList<Item>({
  ref,
  renderItem,
  keyExtractor,
  contentContainerStyle: ownContentContainerStyle,
  scrollIndicatorInsets,
  style,
  onRefresh,
  refreshing,
  progressViewOffset,
  ListHeaderComponent,
  ListHeaderComponentStyle,
  ListFooterComponentStyle,
  ItemSeparatorComponent,
  stickyHeaderConfig,
  searchedBy,
  ...props
}: CoreFlatListProps<Item>) {
  const colors = useColors();
  const { contentContainerStyle } = useBottomActionsContainerStyle({
    horizontal: props.horizontal,
    contentContainerStyle: ownContentContainerStyle,
  });
  const indicatorInsets = useScrollIndicatorInsets(0, scrollIndicatorInsets);

  // Rows are placed one by one, so that the container's own gap would only part its wrappers.
  const { gap, rowGap = gap, columnGap = gap, ...container } = StyleSheet.flatten(contentContainerStyle) as ViewStyle;
  const space = (props.horizontal ? columnGap : rowGap) as number | undefined;
  const Separator = useMemo(
    () =>
      space
        ? (items: object) => (
            <>
              {ItemSeparatorComponent && createElement(ItemSeparatorComponent, items)}
              <CoreView width={space} height={space} />
            </>
          )
        : ItemSeparatorComponent,
    [space, ItemSeparatorComponent],
  );

  // The list uses a row's views again for another item: with a key of its own each item starts afresh, and shows nothing of the one before.
  const getKey = useEventCallback(keyExtractor ?? ((_item: Item, index: number) => String(index)));
  const renderKeyedItem = useMemo(
    () => renderItem && ((info: ListRenderItemInfo<Item>) => <Fragment key={getKey(info.item, info.index)}>{renderItem(info)}</Fragment>),
    [renderItem, getKey],
  );

  const fitting = useFittingHeight(props);
  const count = useRef(0);
  count.current = props.data?.length ?? 0;

  const list = useRef<FlashListRef<Item>>(null);
  useImperativeHandle(ref, () => list.current as FlashListRef<Item>);
  useValueDidUpdate(searchedBy, () => list.current?.scrollToOffset({ offset: 0, animated: false }));

  const reload = { onRefresh, refreshing, progressViewOffset };
  return (
    <RowCountContext.Provider value={count}>
      <AnimatedFlashList<Item>
        CellRendererComponent={Cell}
        refreshControl={useRefreshControl(reload)}
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={DefaultScrollEventThrottle}
        showsHorizontalScrollIndicator={false}
        stickyHeaderConfig={useMemo(() => ({ ...stickyRows, ...stickyHeaderConfig }), [stickyHeaderConfig])}
        maintainVisibleContentPosition={searchedBy === undefined ? undefined : keepsNoRowInPlace}
        {...props}
        {...fitting}
        ref={list}
        keyExtractor={getKey}
        renderItem={renderKeyedItem}
        ItemSeparatorComponent={Separator}
        scrollIndicatorInsets={indicatorInsets}
        contentContainerStyle={fitting ? { ...container, flexGrow: 0 } : container}
        style={[fitting?.style, style]}
        overrideProps={{ ...props.overrideProps, style: getScrollBarStyle(colors) }}
        ListHeaderComponent={
          <>
            <ReloadButton {...reload} />
            {toElement(ListHeaderComponent)}
          </>
        }
        ListHeaderComponentStyle={[ListHeaderComponent && { marginBottom: space }, ListHeaderComponentStyle]}
        ListFooterComponentStyle={[{ marginTop: space }, ListFooterComponentStyle]}
      />
    </RowCountContext.Provider>
  );
}
