import { memo, useCallback, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getThemeColorNameForNumber } from '@/core/ui/theme';
import { getTradingDirectionFromNumber } from '@/core/util/tradingDirection';
import { useInstrumentPriceFormatter, useInstrumentQuantityWithUnitsFormatter } from '@/features/instruments/instrumentFormatters';
import { InstrumentTradingRestricted } from '@/features/trading/InstrumentTradingRestricted';
import { useInstrumentTradingRestrictedStatus } from '@/features/trading/instrumentTradingRestriction';
import { useResultLabel } from '@/features/trading/useResultLabel';
import { useShownProtection } from '../associatedOrders';
import { selectIsModifyingCfdPosition } from '../place-order/placeCfdOrder';
import { CfdTradeOutcome } from '../stop-loss-and-take-profit/CfdTradeOutcome';
import { CfdTradeStopLossOrderSection, type StopLossSegment } from '../stop-loss-and-take-profit/CfdTradeStopLossOrderSection';
import { CfdTradeTakeProfitOrderSection } from '../stop-loss-and-take-profit/CfdTradeTakeProfitOrderSection';
import {
  type ProtectiveDistances,
  areDistancesEqual,
  getPositionDistances,
  getProtectiveDistance,
  getProtectivePrices,
} from '../stop-loss-and-take-profit/protectiveOrders';
import { useProtectedTrade } from '../stop-loss-and-take-profit/useProtectedTrade';
import { useProtectiveDistances } from '../stop-loss-and-take-profit/useProtectiveDistances';
import { CfdTradeFooter } from '../ticket/CfdTradeFooter';
import { useCfdTradeExistingPositionPpl, useCfdTradeInstrument, useCfdTradePartialExistingPosition } from '../ticket/cfdTradeHooks';
import { useCfdTradeExistingOpenPositionId } from '../ticket/cfdTradeStore';
import { modifyCfdPositionProfitLoss } from './cfdPositionChanges';

type Props = {
  footerPortalName: string;
  /** Where the chart has moved them to; null removes one, and without a word it stays. */
  takeProfitPrice?: number | null;
  stopLossPrice?: number | null;
};

const fields = ['averagePrice', 'limitPrice', 'stopPrice', 'trailingStop', 'quantity'] as const;

/** What the position has come to, which is what its protective orders are about. */
function PositionNow({ quantity, averagePrice }: { quantity: number; averagePrice: number }) {
  const translate = useTranslate();
  const instrument = useCfdTradeInstrument();
  const result = useCfdTradeExistingPositionPpl();
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2', 'exceptZero');
  const formatQuantity = useInstrumentQuantityWithUnitsFormatter(instrument);
  const price = useInstrumentPriceFormatter(instrument)(averagePrice);
  return (
    <CoreView flexGrow={1} alignItems="center" justifyContent="center" padding={20} gap={4}>
      <CoreText.DescriptionLight color="text2" lineHeight="compact">
        {useResultLabel()}
      </CoreText.DescriptionLight>
      <CoreText.Heading
        plain
        monospacedDigits
        fontSize={44}
        lineHeight={54}
        numberOfLines={1}
        adjustsFontSizeToFit
        color={getThemeColorNameForNumber(result ?? 0, 2, 'text1')}
        testID="position-result"
      >
        {result === undefined ? '–' : format(result)}
      </CoreText.Heading>
      <CoreText.DescriptionStrong plain textAlign="center" monospacedDigits color="text2" lineHeight="compact">
        {`${formatQuantity(Math.abs(quantity))} ${translate('cfd.position.at-price', { price })}`}
      </CoreText.DescriptionStrong>
    </CoreView>
  );
}

/** Sets, moves and removes what closes a position by itself. */
export const CfdTradeModifyPositionProfitLoss = memo(function CfdTradeModifyPositionProfitLoss({
  footerPortalName,
  takeProfitPrice,
  stopLossPrice,
}: Props) {
  const translate = useTranslate();
  const instrument = useCfdTradeInstrument();
  const { position, isConfirmed } = useShownProtection(
    useCfdTradeExistingOpenPositionId() ?? '',
    useCfdTradePartialExistingPosition(fields),
  );
  const quantity = position?.quantity ?? 0;
  const direction = getTradingDirectionFromNumber(quantity);
  const trade = useProtectedTrade(direction, Math.abs(quantity));
  const isSuspended = useInstrumentTradingRestrictedStatus(instrument) === 'suspended';

  const existing = trade && position ? getPositionDistances(trade, position) : {};
  const getInitial = (kind: 'take-profit' | 'stop-loss', preset: number | null | undefined) =>
    preset === undefined || !trade ? existing[kind] : getProtectiveDistance(kind, trade, preset);
  // What is moved elsewhere meanwhile moves here too, or the next change would bring it back.
  const initial: ProtectiveDistances = {
    'take-profit': getInitial('take-profit', takeProfitPrice),
    'stop-loss': getInitial('stop-loss', stopLossPrice),
    // A new stop-loss takes its place.
    'trailing-stop': stopLossPrice && !position?.stopPrice ? undefined : existing['trailing-stop'],
  };
  const { distances, changeDistance: change, wrong } = useProtectiveDistances(trade, initial, existing);
  const changeTakeProfit = useCallback((distance?: number) => change(distance, 'take-profit'), [change]);
  const changeStop = useCallback(
    (distance: number | undefined, segment: StopLossSegment) => change(distance, segment === 'regular' ? 'stop-loss' : 'trailing-stop'),
    [change],
  );
  const getHasChanges = () =>
    !position || !isConfirmed || takeProfitPrice !== undefined || stopLossPrice !== undefined || !areDistancesEqual(distances, existing);

  const missing = wrong ?? (getHasChanges() ? undefined : 'change');
  const [shown, setShown] = useState<typeof missing>();
  const [takeProfit, stopLoss] = [useShakeableRef(), useShakeableRef()];
  const isLoading = useReduxState(selectIsModifyingCfdPosition);
  const press = () => {
    setShown(missing);
    if (missing) return (wrong === 'take-profit' ? takeProfit : stopLoss).current?.shake();
    if (trade && position) void modifyCfdPositionProfitLoss(getProtectivePrices(trade, distances, position));
  };

  const unconfirmed = isConfirmed ? undefined : translate('cfd-trade.unconfirmed');
  const scrollView = useRef<ScrollViewInstance>(null);
  const section = { parentScrollViewRef: scrollView, direction, quantity: Math.abs(quantity), hasBottomSeparator: true };
  if (isSuspended) return <InstrumentTradingRestricted instrument={instrument} />;
  if (!position) return null;
  return (
    <>
      <CoreScrollView ref={scrollView} contentContainerStyle={{ flexGrow: 1 }}>
        <PositionNow quantity={quantity} averagePrice={position.averagePrice} />
        <CfdTradeTakeProfitOrderSection
          {...section}
          orderSectionRef={takeProfit}
          initialDistance={initial['take-profit']}
          onDistanceChanged={changeTakeProfit}
        />
        <CfdTradeStopLossOrderSection
          {...section}
          orderSectionRef={stopLoss}
          initialStopLossDistance={initial['stop-loss']}
          initialTrailingStopDistance={initial['trailing-stop']}
          initialSegmentId={initial['trailing-stop'] === undefined ? 'regular' : 'trailing'}
          onDistanceChanged={changeStop}
        />
      </CoreScrollView>
      <CfdTradeFooter
        footerPortalName={footerPortalName}
        showsCosts={false}
        missing={shown && shown === missing ? translate(`cfd-trade.missing.${shown}`) : unconfirmed}
        buttonText={translate('label.save-changes')}
        isFaded={missing !== undefined}
        isLoading={isLoading}
        onPress={press}
      >
        <CfdTradeOutcome trade={trade} distances={distances} />
      </CfdTradeFooter>
    </>
  );
});
