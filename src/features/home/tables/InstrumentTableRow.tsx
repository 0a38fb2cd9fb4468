/*
 * Wraps the cells of a table row in a pressable card for one instrument. It joins the positions
 * room of the ticker, opens the row's menu on long press or right click, and lays a highlight
 * behind the cells.
 */
import { useJoinPositionsRoom } from '@/core/socket/portfolioRooms';
import { CoreView, type CoreViewProps, fillParent } from '@/core/ui/CoreView';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import type { CoreTableRowWrapperProps } from '@/core/ui/table/tableCells';
import { useAdvancedHomeTicker } from '@/features/charts/useOpenInAdvancedHome';
import { useInstrument } from '@/features/instruments/instrumentsStore';

export type InstrumentTableRowProps = Omit<CoreTableRowWrapperProps, 'row'> & {
  ticker: string;
  onMenu?: CoreViewProps['onLongPress'];
  testID: string;
};

/** Its positions and orders stay current, of a folded group too. Marked while the charts beside the table show its instrument. */
export function InstrumentTableRow({ ticker, onMenu, testID, children, ...props }: InstrumentTableRowProps) {
  // Without the second test a row with an empty ticker would be marked whenever the charts' ticker
  // is empty too.
  const isShown = useAdvancedHomeTicker() === ticker && ticker !== '';
  const name = useInstrument(ticker)?.fullName ?? ticker;
  // The hook has to run on each render, so a row without a ticker passes null instead of skipping
  // the call.
  useJoinPositionsRoom(ticker ? [ticker] : null);
  return (
    <PressableCard
      {...props}
      hoverPressBaseColor="hover"
      {...(onMenu && { onLongPress: onMenu, onContextMenu: onMenu })}
      testID={`${testID}-${ticker}`}
    >
      {props.onPress && <PressableCardTitle {...fillParent} pointerEvents="none" aria-label={name} />}
      {isShown && <CoreView {...fillParent} backgroundColor="hover" pointerEvents="none" testID="shown-instrument-row" />}
      {children}
    </PressableCard>
  );
}
