import { useState } from 'react';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { useEventCallback } from '@/core/util/hooks';
import { overrideCell } from '../cellOverrides';
import type { Cell, Side } from '../layoutModel';
import type { CellWithFrame } from './buildLayout';

export const SeparatorDragAreaSize = 8;
/** How far around a line its drag is followed from the start. */
const REACH = 300;

const sides = ['top', 'right', 'bottom', 'left'] as const;
const opposites = { top: 'bottom', right: 'left', bottom: 'top', left: 'right' } as const;

/** Where a collapsed cell comes back to, and where the tab points that brings it. */
export function getCellExpandDirection({ type, float, resize }: Cell): Side {
  if (float) return opposites[float];
  if (type === 'row') return resize?.top ? 'top' : 'bottom';
  return resize?.left ? 'left' : 'right';
}

type Box = { top: number; left: number; width: number; height: number };

/** The line on one side of a cell; a collapsed cell has one alone, without thickness, on the side where it expands. */
export function getSeparator({ cell, frame }: CellWithFrame, side: Side): (Box & { resize: boolean }) | undefined {
  const { position, dimensions, separators, hidden } = frame;
  const { x, y } = position;
  const { width, height } = dimensions;
  if (!cell.separators?.[side]) return undefined;
  const isHorizontal = side === 'top' || side === 'bottom';
  if (hidden) {
    if (side !== getCellExpandDirection(cell)) return undefined;
    const top = y + (cell.float === 'bottom' ? height : 0);
    const left = x + (cell.float === 'right' ? width : 0);
    return { top, left, width: isHorizontal ? width : 0, height: isHorizontal ? 0 : height, resize: true };
  }
  const thickness = separators[side];
  return {
    top: side === 'bottom' ? y + height : y - thickness,
    left: side === 'right' ? x + width : x - thickness,
    width: isHorizontal ? width + thickness : thickness,
    height: isHorizontal ? thickness : height + thickness,
    resize: cell.resize?.[side] === true && isHorizontal === (cell.type === 'row'),
  };
}

/** The lines around a cell. Some can be dragged; a collapsed cell has a tab that brings it back. */
export function CellSeparators(cell: CellWithFrame) {
  return sides.map((side) => {
    const separator = getSeparator(cell, side);
    if (!separator) return null;
    const { resize, ...box } = separator;
    if (cell.frame.hidden) return <ExpandButton key={side} cell={cell.cell} direction={side} line={box} />;
    return resize ? (
      <ResizeSeparator key={side} cell={cell} side={side} line={box} />
    ) : (
      <CoreView
        key={side}
        position="absolute"
        {...box}
        backgroundColor="stroke"
        pointerEvents="none"
        testID={`layout-cell-simple-separator-${side}`}
      />
    );
  });
}

function ResizeSeparator({ cell: { cell, frame }, side, line }: { cell: CellWithFrame; side: Side; line: Box }) {
  const isHorizontal = side === 'top' || side === 'bottom';
  const size = isHorizontal ? frame.dimensions.height : frame.dimensions.width;
  const [sizeAtStart, setSizeAtStart] = useState<number>();
  const hold = useEventCallback(() => setSizeAtStart(size));
  const drag = useEventCallback(({ translationX, translationY }: { translationX: number; translationY: number }) => {
    const distance = isHorizontal ? translationY : translationX;
    const isAtEnd = side === 'right' || side === 'bottom';
    overrideCell(cell, { size: Math.round((sizeAtStart ?? size) + (isAtEnd ? distance : -distance)) });
  });
  // What was dragged past the bounds isn't kept.
  const end = useEventCallback(() => overrideCell(cell, { size }));
  const release = useEventCallback(() => setSizeAtStart(undefined));
  const gesture = usePanGesture({
    runOnJS: true,
    minDistance: 1,
    onBegin: hold,
    onUpdate: drag,
    onDeactivate: end,
    onFinalize: release,
  });
  const margin = SeparatorDragAreaSize / 2;
  return (
    <GestureDetector gesture={gesture}>
      <CoreView
        position="absolute"
        top={line.top - (isHorizontal ? margin : 0)}
        left={line.left - (isHorizontal ? 0 : margin)}
        width={line.width + (isHorizontal ? 0 : SeparatorDragAreaSize)}
        height={line.height + (isHorizontal ? SeparatorDragAreaSize : 0)}
        paddingVertical={isHorizontal ? margin : 0}
        paddingHorizontal={isHorizontal ? 0 : margin}
        style={{ cursor: isHorizontal ? 'ns-resize' : 'ew-resize' } as object}
        role="separator"
        testID={`layout-cell-resize-separator-${side}`}
      >
        <CoreView flex={1} backgroundColor="stroke" />
        {/* A quick mouse is over the chart with its first move, and a page within the page keeps the moves over it to itself. */}
        {sizeAtStart !== undefined && <CoreView position="absolute" top={-REACH} right={-REACH} bottom={-REACH} left={-REACH} />}
      </CoreView>
    </GestureDetector>
  );
}

const icons = {
  top: 'direction-direction-up-thickness-default',
  right: 'direction-direction-forward-thickness-default',
  bottom: 'direction-direction-down-thickness-default',
  left: 'direction-direction-back-thickness-default',
};

/** Where the cell is that opens in that direction. */
const cellSides = { top: 'bottom', right: 'left', bottom: 'top', left: 'right' } as const;

function ExpandButton({ cell, direction, line }: { cell: Cell; direction: Side; line: Box }) {
  const translate = useTranslate();
  const isHorizontal = direction === 'top' || direction === 'bottom';
  const [width, height] = isHorizontal ? [60, 16] : [16, 60];
  const before = direction === 'top' ? { top: 16, left: 0 } : direction === 'left' ? { top: 0, left: 14 } : { top: 0, left: 0 };
  const round = (...faced: Side[]) => (faced.includes(direction) ? 5 : 2);
  return (
    <CoreView
      position="absolute"
      top={line.top - before.top + (isHorizontal ? 0 : (line.height - height) / 2)}
      // In the middle it would lie over what is written there.
      left={line.left - before.left + (isHorizontal ? line.width - width - 10 : 0)}
      width={width}
      height={height}
      alignItems="center"
      justifyContent="center"
      backgroundColor="stroke"
      borderTopLeftRadius={round('top', 'left')}
      borderTopRightRadius={round('top', 'right')}
      borderBottomRightRadius={round('bottom', 'right')}
      borderBottomLeftRadius={round('bottom', 'left')}
      hitSlop={12}
      onPress={() => overrideCell(cell, { collapsed: false })}
      aria-label={translate(`Accessibility.panel.${cellSides[direction]}`)}
      aria-expanded={false}
      testID={`layout-cell-expand-${direction}`}
    >
      <Icon name={icons[direction]} size={14} color="text2" />
    </CoreView>
  );
}
