import type { CellOverridesByCellId } from '../cellOverrides';
import type { Cell, LayoutStructure, RowCell, Side } from '../layoutModel';
import { type Size, resolveCondition } from '../windowThresholds';

export type SafeAreaBorders = Record<Side, boolean>;

export type Frame = {
  position: { x: number; y: number };
  dimensions: Size;
  /** Collapsed: its neighbours have its space. */
  hidden: boolean;
  separators: Record<Side, number>;
  /** Where the cell lies on the window's edge, and keeps clear of its inset. */
  safeAreaBorders: SafeAreaBorders;
};
/** The cell without its separators while they are hidden. */
export type CellWithFrame = { cell: Cell; frame: Frame };

type Options = {
  containerDimensions: Size;
  containerSafeAreaBorders: SafeAreaBorders;
  cellOverridesByCellId: CellOverridesByCellId;
  topLeftCoords?: { x: number; y: number };
};

const axes = {
  rows: { side: 'height', start: 'top', end: 'bottom', coordinate: 'y' },
  columns: { side: 'width', start: 'left', end: 'right', coordinate: 'x' },
} as const;

/** Divides the container into the cells of the structure, those inside others included. */
export function buildLayout(structure: LayoutStructure, options: Options): CellWithFrame[] {
  const {
    containerDimensions: container,
    containerSafeAreaBorders: borders,
    cellOverridesByCellId,
    topLeftCoords: origin = { x: 0, y: 0 },
  } = options;
  const content = resolveCondition(structure, container);
  if (content.type !== 'rows' && content.type !== 'columns') return [];
  const cells: readonly Cell[] = content.type === 'rows' ? content.rows : content.columns;
  const { side, start, end, coordinate } = axes[content.type];

  const parts = cells.map((described) => {
    const overrides = (described.id !== undefined && cellOverridesByCellId[described.id]) || {};
    const hidden = overrides.collapsed ?? false;
    const cell: Cell = overrides.separatorsHidden ? { ...described, separators: undefined } : described;
    const separators = { top: 0, right: 0, bottom: 0, left: 0, ...(!hidden && cell.separators) };
    const { min = 0, max = Infinity, initial }: RowCell['height'] & {} = (cell.type === 'column' ? cell.width : cell.height) ?? {};
    const most = hidden ? 0 : (overrides.maxSize ?? max);
    return { cell, separators, hidden, size: overrides.size ?? initial, least: Math.min(min, most), most };
  });

  const separatorSpace = parts.reduce((sum, { separators }) => sum + separators[start] + separators[end], 0);
  const space = container[side] - separatorSpace;
  let spare = Math.max(0, space - parts.reduce((sum, { least }) => sum + least, 0));
  const sizes = share(
    space,
    parts.map(({ size, least, most }) => {
      if (size === undefined) return { least, most };
      // As the customer wants it, as long as the others keep what they need.
      const fixed = Math.max(least, Math.min(size, most, least + spare));
      spare -= fixed - least;
      return { least: fixed, most: fixed };
    }),
  );
  // What no cell may take is left on both sides.
  let offset = Math.max(0, (space - sizes.reduce((sum, size) => sum + size, 0)) / 2);

  const isAlone = (index: number, from: 'start' | 'end') =>
    parts.every((part, other) => part.hidden || (from === 'start' ? other >= index : other <= index));
  return parts.flatMap(({ cell, separators, hidden }, index) => {
    offset += separators[start];
    const size = sizes[index] as number;
    const position = { ...origin, [coordinate]: origin[coordinate] + offset };
    const across = content.type === 'rows' ? (['left', 'right', 'width'] as const) : (['top', 'bottom', 'height'] as const);
    position[coordinate === 'x' ? 'y' : 'x'] += separators[across[0]];
    const dimensions = { ...container, [side]: size, [across[2]]: container[across[2]] - separators[across[0]] - separators[across[1]] };
    const isAtStart = isAlone(index, 'start') && offset <= separators[start];
    offset += size + separators[end];
    const isAtEnd = isAlone(index, 'end') && offset >= container[side];
    const frame: Frame = {
      position,
      dimensions,
      hidden,
      separators,
      safeAreaBorders: { ...borders, [start]: borders[start] && isAtStart, [end]: borders[end] && isAtEnd },
    };
    const inner = buildLayout(cell.content, {
      containerDimensions: dimensions,
      containerSafeAreaBorders: frame.safeAreaBorders,
      cellOverridesByCellId,
      topLeftCoords: position,
    });
    return [{ cell, frame }, ...inner];
  });
}

/** Even parts of the space, within each cell's bounds. */
function share(space: number, cells: readonly { least: number; most: number }[]): number[] {
  const sizes = cells.map(({ least }) => least);
  let open = cells.map((_cell, index) => index);
  for (;;) {
    const fixed = sizes.reduce((sum, size, index) => (open.includes(index) ? sum : sum + size), 0);
    const even = Math.max(0, (space - fixed) / open.length);
    const bounded = open.map((index) => {
      const { least, most } = cells[index]!;
      return { index, size: Math.max(least, Math.min(even, most)) };
    });
    const lacking = bounded.reduce((sum, { size }) => sum + size - even, 0);
    // What those take that need more decides what is left for the others, unless more is left over by those that may not have it.
    const settled = bounded.filter(({ size }) => (lacking > 0 ? size > even : lacking < 0 ? size < even : true));
    for (const { index, size } of settled) sizes[index] = size;
    open = open.filter((index) => settled.every((other) => other.index !== index));
    if (open.length === 0) return sizes;
  }
}

/** The screens that have a cell of their own at this size, in the order of the structure. */
export function getDetachedScreenIds(structure: LayoutStructure, container: Size): string[] {
  const content = resolveCondition(structure, container);
  if (content.type === 'detached-screen') return [content.id];
  const cells: readonly Cell[] = content.type === 'rows' ? content.rows : content.type === 'columns' ? content.columns : [];
  return cells.flatMap((cell) => getDetachedScreenIds(cell.content, container));
}
