import Animated, { useAnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { playHaptic } from '@/platform/haptics';
import { CoreView } from '../CoreView';
import { getFooterBottomOffset } from '../getFooterBottomOffset';
import { GroupHeader } from '../GroupHeader';
import { Icon } from '../Icon';
import { ListItemText } from '../ListItem';
import { getScrollBarStyle } from '../scrollBar';
import { HorizontalSeparator } from '../separators';
import { useColors } from '../theme';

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
          activeItemScale={1.02}
          inactiveItemOpacity={1}
          onDragStart={() => playHaptic('light')}
          onDragEnd={({ data, fromIndex, toIndex }) => {
            if (fromIndex !== toIndex) onOrderUpdated?.(data);
          }}
          renderItem={({ item }) => (
            <CoreView
              height={ROW_HEIGHT}
              flexDirection="row"
              alignItems="center"
              paddingLeft={20}
              backgroundColor={colors.mainBackground}
              testID={`reorder-row-${keyExtractor(item)}`}
            >
              <ListItemText flex={1} numberOfLines={2}>
                {getItemTitle(item)}
              </ListItemText>
              <Sortable.Handle>
                <CoreView
                  width={ROW_HEIGHT}
                  height={ROW_HEIGHT}
                  alignItems="center"
                  justifyContent="center"
                  testID={`reorder-handle-${keyExtractor(item)}`}
                >
                  <Icon name="rearrange" size={20} color="icon" />
                </CoreView>
              </Sortable.Handle>
            </CoreView>
          )}
        />
      </Animated.ScrollView>
    </CoreView>
  );
}
