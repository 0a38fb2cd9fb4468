import { type ReactNode, memo, useContext, useRef } from 'react';
import { GestureDetector, GestureStateManager, useManualGesture, usePanGesture } from 'react-native-gesture-handler';
import Animated, { type SharedValue, useAnimatedReaction, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import Sortable, { useDragContext, useItemContext } from 'react-native-sortables';
import { scheduleOnRN } from 'react-native-worklets';
import { useTranslate } from '@/core/l10n/useTranslate';
import { getMotionDuration } from '../animations/motion';
import { CoreRow, CoreView, fillParent } from '../CoreView';
import { Icon } from '../Icon';
import { VerticalSeparator } from '../separators';
import { useColors } from '../theme';
import { touchAction } from '../touchAction';
import { isColumnSortable } from './columnSorting';
import { isColumnResizeable } from './columnWidths';
import { CoreTableDefaultColumnTitleComponent, CoreTableRowSeparator } from './tableCells';
import type { AnyColumn, CoreTableAppliedSorting } from './tableColumns';
import { ColumnIdContext, ColumnSectionsContext, useColumnId, useTableId } from './tableContexts';
import { useTablesStore } from './tablesStore';

export const CoreTableHeaderContainerHeight = 50;

export const AppliedSortingIndicator = ({ appliedSorting: { sortDirection } }: { appliedSorting: CoreTableAppliedSorting }) => (
  <CoreView height="100%" justifyContent="center" marginLeft={-5} pointerEvents="none" testID={`sorting-indicator-${sortDirection}`}>
    <Icon
      name="down-arrow"
      size={14}
      containerSize={32}
      color="brand"
      style={{ transform: [{ rotate: sortDirection === 'ascending' ? '180deg' : '0deg' }] }}
    />
  </CoreView>
);

/** A first press sorts upwards, a second one downwards, a third one not at all. */
function getNextSorting(columnId: string, applied: CoreTableAppliedSorting | undefined): CoreTableAppliedSorting | null {
  if (!applied) return { columnId, sortDirection: 'ascending' };
  return applied.sortDirection === 'ascending' ? { columnId, sortDirection: 'descending' } : null;
}

/** As far as a fingertip moves by itself while it presses. */
const PRESS_SLOP = 8;

/** The column follows the finger as soon as that moves sideways. */
function DragHandle({ wasDragged, children }: { wasDragged: SharedValue<boolean>; children: ReactNode }) {
  const { itemKey, activationAnimationProgress } = useItemContext();
  const { handleTouchStart, handleTouchesMove, handleDragEnd } = useDragContext();
  const progress = activationAnimationProgress as SharedValue<number>;
  const startX = useSharedValue(0);
  const isDragging = useSharedValue(false);

  const end = () => {
    'worklet';
    if (isDragging.value) handleDragEnd(itemKey, progress);
    isDragging.value = false;
  };
  const ignore = () => {
    'worklet';
  };
  const gesture = useManualGesture({
    [touchAction]: 'pan-y',
    onTouchesDown({ allTouches }) {
      startX.value = allTouches[0]?.absoluteX ?? 0;
      wasDragged.value = false;
    },
    onTouchesMove(event) {
      const distance = Math.abs((event.allTouches[0]?.absoluteX ?? startX.value) - startX.value);
      if (isDragging.value) {
        handleTouchesMove(event, ignore);
      } else if (distance > 1) {
        isDragging.value = true;
        handleTouchStart(event, itemKey, progress, ignore, ignore);
      }
      if (distance > PRESS_SLOP && !wasDragged.value) {
        wasDragged.value = true;
        GestureStateManager.activate(event.handlerTag);
      }
    },
    onTouchesUp({ handlerTag }) {
      end();
      GestureStateManager.deactivate(handlerTag);
    },
    onTouchesCancel: end,
  });
  return (
    <GestureDetector gesture={gesture}>
      <Animated.View>{children}</Animated.View>
    </GestureDetector>
  );
}

function DragEdge({ side, progress }: { side: 'left' | 'right'; progress: SharedValue<number> }) {
  const { altBackground } = useColors();
  const style = useAnimatedStyle(() => ({ opacity: progress.value }));
  return (
    <Animated.View
      pointerEvents="none"
      style={[{ position: 'absolute', top: 0, bottom: 0, [side]: 0, width: 1, backgroundColor: altBackground }, style]}
    />
  );
}

/** How a header cell looks while it is lifted. */
export function CoreTableHeaderCellDragDecorator({ children }: { children: ReactNode }) {
  const { mainBackground, highlightBrand, transparent } = useColors();
  const { isActive, activationAnimationProgress } = useItemContext();
  const progress = activationAnimationProgress as SharedValue<number>;
  const { setIsDraggingColumn } = useTablesStore.getState();
  useAnimatedReaction(
    () => isActive.value,
    (isLifted, wasLifted) => {
      if (wasLifted !== null && isLifted !== wasLifted) scheduleOnRN(setIsDraggingColumn, isLifted);
    },
  );
  const background = useAnimatedStyle(() => ({ backgroundColor: isActive.value ? mainBackground : transparent }));
  const tint = useAnimatedStyle(() => ({ opacity: isActive.value ? 1 : 0 }));
  return (
    <Animated.View style={background}>
      <Animated.View pointerEvents="none" style={[fillParent, { backgroundColor: highlightBrand }, tint]} />
      {children}
      <DragEdge side="left" progress={progress} />
      <DragEdge side="right" progress={progress} />
    </Animated.View>
  );
}

const titlePlaces = { 'flex-start': 'flex-start', 'flex-end': 'flex-end' } as const;

type CellProps = { isTableEmpty: boolean; wasDragged?: SharedValue<boolean> };

export const CoreTableHeaderCellContainer = memo(function CoreTableHeaderCellContainer({ isTableEmpty, wasDragged }: CellProps) {
  const tableId = useTableId()!;
  const columnId = useColumnId();
  const translate = useTranslate();
  const { hover } = useColors();
  const column = useTablesStore((state) => state.columnsByTableIdByColumnId[tableId]?.[columnId]);
  const width = useTablesStore((state) => state.columnsStateByTableId[tableId]?.columnWidthsById[columnId]);
  const appliedSorting = useTablesStore((state) => {
    const sorting = state.columnsStateByTableId[tableId]?.appliedSorting;
    return sorting?.columnId === columnId ? sorting : undefined;
  });
  if (!column) return null;
  const { TitleComponent } = column;
  const sort = () => {
    // A browser also calls the end of a drag a click.
    if (!wasDragged?.value) useTablesStore.getState().setAppliedSorting(tableId, getNextSorting(columnId, appliedSorting));
  };
  return (
    <CoreRow
      width={width}
      height={CoreTableHeaderContainerHeight}
      justifyContent={titlePlaces[column.alignment as keyof typeof titlePlaces] ?? 'center'}
      overflow="hidden"
      testID={`table-header-${columnId}`}
      {...(isColumnSortable(column) && { onPress: sort, pressDebounceDuration: 0, hoverPressBaseColor: hover })}
    >
      {TitleComponent ? (
        <TitleComponent isTableEmpty={isTableEmpty} appliedSorting={appliedSorting} />
      ) : (
        <CoreTableDefaultColumnTitleComponent text={column.getTitle?.(translate) ?? ''} appliedSorting={appliedSorting} />
      )}
      {appliedSorting && <AppliedSortingIndicator appliedSorting={appliedSorting} />}
    </CoreRow>
  );
});

function DraggableHeaderCell({ isTableEmpty }: CellProps) {
  const wasDragged = useSharedValue(false);
  return (
    <CoreTableHeaderCellDragDecorator>
      <DragHandle wasDragged={wasDragged}>
        <CoreTableHeaderCellContainer isTableEmpty={isTableEmpty} wasDragged={wasDragged} />
      </DragHandle>
    </CoreTableHeaderCellDragDecorator>
  );
}

/** The edge of a column, which changes its width. */
export const HeaderCellSeparator = memo(function HeaderCellSeparator() {
  const tableId = useTableId()!;
  const columnId = useColumnId();
  const getWidth = () => useTablesStore.getState().columnsStateByTableId[tableId]?.columnWidthsById[columnId] ?? 0;
  const edge = useTablesStore(({ columnsStateByTableId }) => {
    const state = columnsStateByTableId[tableId];
    if (!state) return 0;
    const before = state.columnsOrder.slice(0, state.columnsOrder.indexOf(columnId) + 1);
    return before.reduce((sum, id) => sum + (state.hiddenColumnsById[id] ? 0 : state.columnWidthsById[id]!), 0);
  });
  const startWidth = useRef(0);
  const resize = (width: number) => useTablesStore.getState().setColumnWidth(tableId, columnId, width);
  const gesture = usePanGesture({
    minDistance: 1,
    runOnJS: true,
    onActivate: () => (startWidth.current = getWidth()),
    onUpdate: ({ translationX }) => resize(startWidth.current + translationX),
  });
  return (
    <GestureDetector gesture={gesture} touchAction="none">
      <CoreView
        position="absolute"
        top={0}
        left={edge - HANDLE_WIDTH / 2}
        width={HANDLE_WIDTH}
        height={CoreTableHeaderContainerHeight}
        alignItems="center"
        justifyContent="center"
        testID={`table-resize-${columnId}`}
        style={{ cursor: 'col-resize' as never }}
      >
        <VerticalSeparator height={16} alignSelf="center" width={1} color="stroke" />
      </CoreView>
    </GestureDetector>
  );
});

const HANDLE_WIDTH = 16;

export const CoreTableHeaderResizeSeparators = memo(function CoreTableHeaderResizeSeparators() {
  const tableId = useTableId()!;
  const order = useTablesStore((state) => state.columnsStateByTableId[tableId]?.columnsOrder);
  const hidden = useTablesStore((state) => state.columnsStateByTableId[tableId]?.hiddenColumnsById);
  const columns = useTablesStore((state) => state.columnsByTableIdByColumnId[tableId]);
  // The cells make way for the lifted one; their edges would stay behind.
  if (useTablesStore((state) => state.isDraggingColumn)) return null;
  return order?.map((id) =>
    hidden?.[id] || !columns?.[id] || !isColumnResizeable(columns[id]) ? null : (
      <ColumnIdContext.Provider key={id} value={id}>
        <HeaderCellSeparator />
      </ColumnIdContext.Provider>
    ),
  );
});

export const CoreTableHeader = memo(function CoreTableHeader({ isTableEmpty }: { isTableEmpty: boolean }) {
  const tableId = useTableId()!;
  const { head, body, tail } = useContext(ColumnSectionsContext);
  const drawCell = ({ id, noDrag }: AnyColumn, isInBody: boolean) => (
    <ColumnIdContext.Provider key={id} value={id}>
      {isInBody && !noDrag ? (
        <DraggableHeaderCell isTableEmpty={isTableEmpty} />
      ) : (
        <CoreTableHeaderCellContainer isTableEmpty={isTableEmpty} />
      )}
    </ColumnIdContext.Provider>
  );
  const duration = getMotionDuration(150);
  return (
    <CoreView flexDirection="row" height={CoreTableHeaderContainerHeight}>
      {head.map((column) => drawCell(column, false))}
      {body.length > 0 && (
        <Sortable.Flex
          customHandle
          flexWrap="nowrap"
          overDrag="none"
          autoScrollEnabled={false}
          dragActivationDelay={0}
          dragActivationFailOffset={Infinity}
          activationAnimationDuration={duration}
          dropAnimationDuration={duration}
          activeItemScale={1}
          inactiveItemOpacity={1}
          activeItemShadowOpacity={0.1}
          enableActiveItemSnap={false}
          itemEntering={null}
          itemExiting={null}
          itemsLayoutTransitionMode="reorder"
          onDragEnd={({ fromIndex, toIndex }) => {
            if (fromIndex === toIndex) return;
            const indices = { fromVisibleIndex: head.length + fromIndex, toVisibleIndex: head.length + toIndex };
            useTablesStore.getState().moveColumn(tableId, indices);
          }}
        >
          {body.map((column) => drawCell(column, true))}
        </Sortable.Flex>
      )}
      {tail.map((column) => drawCell(column, false))}
      <CoreTableHeaderResizeSeparators />
      <CoreTableRowSeparator />
    </CoreView>
  );
});
