import { PixelRatio } from 'react-native';
import type { AnyColumn, CoreTableColumnsState } from './tableColumns';

type Bounds = Pick<AnyColumn, 'minWidth' | 'maxWidth' | 'flex'>;
type Direction = 1 | -1;

/** Less than a thousandth of a pixel is nothing. */
const TOLERANCE = 0.001 / PixelRatio.get();

export const hasColumnReachedWidthLimit = ({ minWidth, maxWidth }: Bounds, width: number, direction: Direction): boolean =>
  width === (direction === 1 ? maxWidth : minWidth);

export const isColumnResizeable = ({ minWidth, maxWidth }: Bounds): boolean => minWidth === undefined || minWidth !== maxWidth;

export const clampWidth = ({ minWidth = -Infinity, maxWidth = Infinity }: Bounds, width: number): number =>
  Math.min(maxWidth, Math.max(minWidth, width));

/**
 * Hands width out to the columns in view between two positions, or takes it back if the amount is negative: to each by its flex, within
 * its bounds. Changes `widths`, and gives what no column could take.
 */
export function allocateWidthsToColumnsInRange(
  columns: Readonly<Record<string, Bounds>>,
  { columnsOrder, hiddenColumnsById }: Pick<CoreTableColumnsState, 'columnsOrder' | 'hiddenColumnsById'>,
  widths: Record<string, number>,
  amount: number,
  first = 0,
  last = columnsOrder.length - 1,
): number {
  if (amount === 0 || last <= first) return 0;
  const direction = amount > 0 ? 1 : -1;
  const shown = columnsOrder
    .slice(first, last + 1)
    .filter((id) => !hiddenColumnsById[id])
    .map((id) => ({ id, column: columns[id]!, flex: columns[id]!.flex ?? 1 }));
  let remaining = Math.abs(amount);
  while (remaining > TOLERANCE) {
    const free = shown.filter(({ id, column }) => !hasColumnReachedWidthLimit(column, widths[id]!, direction));
    const total = free.reduce((sum, { flex }) => sum + flex, 0);
    if (total === 0) break;
    const share = remaining / total;
    for (const { id, column, flex } of free) {
      const before = widths[id]!;
      widths[id] = clampWidth(column, before + flex * share * direction);
      remaining -= Math.abs(widths[id] - before);
    }
  }
  return remaining < TOLERANCE ? 0 : remaining * direction;
}
