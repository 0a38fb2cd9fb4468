import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useIsKeyboardOpen } from '@/core/ui/useIsKeyboardOpen';
import {
  type ProtectedTrade,
  type ProtectiveDistances,
  type ProtectiveKind,
  getProtectivePrice,
  getResultAtPrice,
  isProtectiveOrderAllowed,
} from './protectiveOrders';

type Props = {
  trade: ProtectedTrade | undefined;
  distances: ProtectiveDistances;
  /** An order at the market has its stops at a distance, wherever it opens. */
  isAtMarket?: boolean;
};

/** The stop that closes first, and the take-profit. */
export function getOutcome({ trade, distances }: Pick<Props, 'trade' | 'distances'>) {
  if (!trade) return {};
  // One on the wrong side can't be set, and promises nothing. Without a price nobody knows the sides.
  const getPrice = (kind: ProtectiveKind) =>
    trade.closePrice === undefined || isProtectiveOrderAllowed(kind, trade, distances[kind])
      ? getProtectivePrice(kind, trade, distances[kind])
      : undefined;
  const stops = (['stop-loss', 'trailing-stop'] as const).flatMap((kind) => getPrice(kind) ?? []);
  const stop = stops.length > 0 ? Math[trade.direction === 'buy' ? 'max' : 'min'](...stops) : undefined;
  const target = getPrice('take-profit');
  const now = trade.closePrice ?? trade.openPrice;
  return {
    loss: stop === undefined ? undefined : getResultAtPrice(trade, stop),
    profit: target === undefined ? undefined : getResultAtPrice(trade, target),
    /** Of the way from the stop to the take-profit. */
    share: stop === undefined || target === undefined || stop === target ? undefined : (now - stop) / (target - stop),
  };
}

/** What the order is set to lose or gain, in money. */
export function CfdTradeOutcome({ isAtMarket, ...props }: Props) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2', 'exceptZero');
  const { loss, profit, share } = getOutcome(props);
  const isTyping = useIsKeyboardOpen();
  if (loss === undefined && profit === undefined) return null;
  const write = (label: string, result: number, testID: string) => (
    <CoreView flexDirection="row" flexWrap="wrap" alignItems="baseline" columnGap={5} flexShrink={1} accessible>
      <CoreText.FinePrint lineHeight="compact" color="text2">
        {label}
      </CoreText.FinePrint>
      <CoreText.ContentStrong
        plain
        monospacedDigits
        lineHeight="compact"
        color={result < 0 ? 'negative' : result > 0 ? 'positive' : 'text1'}
        numberOfLines={1}
        adjustsFontSizeToFit
        testID={testID}
      >
        {format(result)}
      </CoreText.ContentStrong>
    </CoreView>
  );
  return (
    <CoreView paddingTop={12} gap={8} testID="cfd-trade-outcome">
      <CoreView flexDirection="row" justifyContent="space-between" gap={12}>
        {/* A stop that has passed the price of opening ends in a gain, unless the price jumps over it. */}
        {loss === undefined ? (
          <CoreView />
        ) : (
          write(translate(loss > 0 ? 'cfd-trade.outcome.at-stop' : 'cfd-trade.outcome.loss'), loss, 'stop-result')
        )}
        {profit !== undefined &&
          write(translate(profit < 0 ? 'cfd-trade.outcome.loss' : 'cfd-trade.outcome.profit'), profit, 'target-result')}
      </CoreView>
      {isAtMarket && !isTyping && (
        <CoreText.TinyCaption lineHeight="compact" testID="stops-move">
          {translate('cfd-trade.outcome.moves')}
        </CoreText.TinyCaption>
      )}
      {!isTyping && share !== undefined && share >= 0 && share <= 1 && (
        <CoreRow gap={3} aria-hidden>
          <CoreView flexGrow={share} flexBasis={0} height={5} borderRadius={3} backgroundColor="negative" />
          <CoreView width={3} height={13} borderRadius={2} backgroundColor="text1" />
          <CoreView flexGrow={1 - share} flexBasis={0} height={5} borderRadius={3} backgroundColor="positive" />
        </CoreRow>
      )}
    </CoreView>
  );
}
