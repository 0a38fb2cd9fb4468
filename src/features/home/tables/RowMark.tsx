import { CoreView, fillParent } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { useAdvancedHomeTicker } from '../advanced/useOpenInAdvancedHome';

/** Behind the row of the instrument that the charts show. */
export function RowMark({ ticker }: { ticker: string | undefined }) {
  const { hover } = useColors();
  const isShown = useAdvancedHomeTicker() === ticker;
  return isShown && ticker ? <CoreView {...fillParent} backgroundColor={hover} pointerEvents="none" testID="shown-instrument-row" /> : null;
}
