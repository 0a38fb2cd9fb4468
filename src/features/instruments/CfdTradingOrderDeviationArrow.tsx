/*
 * Draws a small arrow for the direction of the live price against the day's reference.
 */
import { useInstrumentPrice } from '@/core/socket/quotes';
import { Icon } from '@/core/ui/Icon';
import { useInstrumentDailyDeviation } from './deviations';
import type { Instrument } from './instrument';

type Props = { instrument: Instrument | null | undefined; showNeutralIcon?: boolean; iconContainerSize?: number };

/** Which way the price has gone today. */
export function CfdTradingOrderDeviationArrow({ instrument, showNeutralIcon, iconContainerSize = 12 }: Props) {
  const price = useInstrumentPrice(instrument?.ticker);
  const reference = useInstrumentDailyDeviation(instrument);
  // A missing price or reference counts as no move. With 101 against 100 the move is 1 and the
  // arrow points up; at 0 an icon appears only on request.
  const move = price && reference ? price - reference : 0;
  if (move === 0 && !showNeutralIcon) return null;
  const direction = move > 0 ? 'up' : move < 0 ? 'down' : 'none';
  return <Icon name={`direction-indicator-direction-${direction}`} size={8} containerSize={iconContainerSize} />;
}
