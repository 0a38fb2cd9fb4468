/*
 * Offers percentages as buttons under the amount and hands the chosen share to
 * `useHandleSuggestions`, which also gets the callback for shares that cannot be used. Whether the
 * order reduces a position decides which shares appear and where the last button gets its
 * settings.
 */
import { useReduxState } from '@/core/centralStore/centralStore';
import { selectPref } from '@/core/flags/prefsSlice';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CfdTradeSuggestionConfig } from '@/core/schemas/cfdTradeSuggestionConfig';
import { NumpadSuggestionList } from '@/core/ui/numpad/NumpadSuggestionList';
import { useCfdTradeIsReducingPosition } from '../ticket/cfdTradeStore';
import { CfdMarginLevels } from '../useCfdMarginHealth';
import { type SuggestedShare, useHandleSuggestions } from './useHandleSuggestions';

const shares = [0.25, 0.5, 0.75];
/** A position that takes more of the money is closed at once. */
const openingShares = shares.filter((share) => 100 * (1 - share) > CfdMarginLevels.closePositions);
const forClosing: CfdTradeSuggestionConfig = { enabled: true, key: 'cfd-trade.max-suggestion', percentage: 1 };

/** Parts of the free money, or of the position that the order reduces. */
export function CfdTradeSuggestionList({
  minWidth,
  onPress,
  onInvalidAmountSuggestion,
}: {
  minWidth: number;
  onPress: () => void;
  onInvalidAmountSuggestion: () => void;
}) {
  const translate = useTranslate();
  const format = usePercentFormatter('integer');
  const forOpening = useReduxState(selectPref('firebase', 'cfd_trade_open_max_suggestion_config'));
  const isReducing = useCfdTradeIsReducingPosition();
  // Reducing uses the fixed settings, so the whole position is on offer; opening depends on the
  // preference, which can drop the last button or lower its share.
  const { enabled, key, percentage } = isReducing ? forClosing : forOpening;
  // Opening uses the filtered list: were `closePositions` 25, a share of 0.75 would leave 100 *
  // 0.25 = 25, which is not above it, and would be missing.
  const suggestions = (isReducing ? shares : openingShares).map((share) => ({
    label: format(share),
    value: { realPercentage: share, visualPercentage: share },
  }));
  // The two percentages may differ here: a configured 0.9 orders 0.9 but still counts as 1 for
  // display.
  if (enabled)
    suggestions.push({ label: translate([key, 'cfd-trade.max-suggestion']), value: { realPercentage: percentage, visualPercentage: 1 } });
  const press = useHandleSuggestions(onInvalidAmountSuggestion);
  return (
    <NumpadSuggestionList<SuggestedShare>
      suggestions={suggestions}
      onSuggestionPress={({ value }) => {
        onPress();
        return press(value);
      }}
      minWidth={minWidth}
      alignSelf="stretch"
    />
  );
}
