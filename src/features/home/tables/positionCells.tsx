/*
 * Renders table cells for one position, found by the id that is the row's item, so a row carries
 * nothing but that id and each cell looks up the rest.
 */
import { TradingDirectionBadge } from '@/core/ui/components/TradingDirectionBadge';
import type { CoreTableCellProps, CoreTableItemRow } from '@/core/ui/table/tableColumns';
import { useInstrumentQuantityFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { usePosition } from '@/store/account/positions';
import { Cell, Figure } from './cells';

/** Of a position's id. */
export type PositionCellProps = CoreTableCellProps<CoreTableItemRow<string>>;

export const getPositionKey = (id: string) => id;

export function PositionDirection({ row, ...place }: PositionCellProps) {
  const quantity = usePosition(row.item)?.quantity;
  // The sign picks the badge: -3 gives 'sell', 3 gives 'buy', and so does 0. An unknown position
  // leaves the cell empty.
  return <Cell {...place}>{quantity !== undefined && <TradingDirectionBadge direction={quantity < 0 ? 'sell' : 'buy'} />}</Cell>;
}

export function PositionQuantity({ row, ...place }: PositionCellProps) {
  const position = usePosition(row.item);
  const format = useInstrumentQuantityFormatter(useInstrument(position?.code ?? ''));
  // Zero and a missing position both give null, without the empty cell that the direction keeps.
  return position?.quantity ? <Figure {...place}>{format(position.quantity)}</Figure> : null;
}
