import Animated, { useAnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { playHaptic } from '@/platform/haptics';
import { CoreRow, CoreView } from '../CoreView';
import { getFooterBottomOffset } from '../getFooterBottomOffset';
import { GroupHeader } from '../GroupHeader';
import { ListItemText } from '../ListItem';
import { getScrollBarStyle } from '../scrollBar';
import { HorizontalSeparator } from '../separators';
import { useColors } from '../theme';
import { DragOnHold, ReorderHandle } from './ReorderHandle';

const ROW_HEIGHT = 70;

type Props<Item> = {
  items: readonly Item[];
  keyExtractor: (item: Item) => string;
  getItemTitle: (item: Item) => string;
  title?: string;
  /** Gets the whole list, after a row has found another place. */
  onOrderUpdated?: (items: Item[]) => void;
};

/** Rows that are dragged into another order: by their handles at once, by the rest after a moment. */
export function ReorderItemsDraggableList<Item>({ items, keyExtractor, getItemTitle, title, onOrderUpdated }: Props<Item>) {
  const translate = useTranslate();
  const colors = useColors();
  const insets = useContainerSafeAreaInsets();
  const scrollView = useAnimatedRef<Animated.ScrollView>();
  const move = (from: number, places: number) => {
    const to = from + places;
    if (to < 0 || to >= items.length) return;
    const next = [...items];
    next.splice(to, 0, ...next.splice(from, 1));
    onOrderUpdated?.(next);
  };
  return (
    <CoreView flex={1}>
      <GroupHeader size="xl" multilineTitle title={title ?? translate('UIControls.reorderScreen') ?? ''} />
      <HorizontalSeparator />
      <Animated.ScrollView
        ref={scrollView}
        style={[{ flex: 1 }, getScrollBarStyle(colors)]}
        contentContainerStyle={{ paddingBottom: getFooterBottomOffset(insets) }}
      >
        <Sortable.Grid
          columns={1}
          data={[...items]}
          keyExtractor={keyExtractor}
          scrollableRef={scrollView}
          overDrag="vertical"
          customHandle
          dragActivationDelay={0}
          dragActivationFailOffset={Infinity}
          activeItemScale={1.02}
          inactiveItemOpacity={1}
          onDragStart={() => playHaptic('light')}
          onDragEnd={({ data, fromIndex, toIndex }) => {
            if (fromIndex !== toIndex) onOrderUpdated?.(data);
          }}
          renderItem={({ item, index }) => (
            <CoreRow
              height={ROW_HEIGHT}
              paddingLeft={20}
              paddingRight={10}
              backgroundColor="mainBackground"
              testID={`reorder-row-${keyExtractor(item)}`}
            >
              <DragOnHold>
                <CoreView height={ROW_HEIGHT} justifyContent="center">
                  <ListItemText numberOfLines={2}>{getItemTitle(item)}</ListItemText>
                </CoreView>
              </DragOnHold>
              <ReorderHandle
                name={getItemTitle(item)}
                onMove={(places) => move(index, places)}
                testID={`reorder-handle-${keyExtractor(item)}`}
              />
            </CoreRow>
          )}
        />
      </Animated.ScrollView>
    </CoreView>
  );
}
