import { memo, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { getThemeColorNameForNumber } from '@/core/ui/theme';
import { round } from '@/core/util/rounding';
import { useInstrumentQuantityWithUnitsFormatter } from '@/features/instruments/instrumentFormatters';
import { useCloseCfdPositionWithAlertConfirmation } from '@/features/trading/closeCfdPositions';
import { InstrumentTradingRestricted } from '@/features/trading/InstrumentTradingRestricted';
import { useInstrumentTradingRestrictedStatus } from '@/features/trading/instrumentTradingRestriction';
import { selectIsModifyingCfdPosition, useIsCfdOrderUnderWay } from '../place-order/placeCfdOrder';
import { CfdTradeOrderAmount } from '../quantity/CfdTradeOrderAmount';
import { CfdTradeDirectionControl } from '../ticket/CfdTradeDirectionControl';
import { CfdTradeFooter } from '../ticket/CfdTradeFooter';
import {
  useCfdTradeExistingPositionPpl,
  useCfdTradeInstrument,
  useExplainOldPrice,
  useInstrumentPriceForTradingDirection,
  useIsCfdMarketClosed,
} from '../ticket/cfdTradeHooks';
import { CfdTradeMarketClosed } from '../ticket/CfdTradeMarketClosed';
import {
  useCfdTradeDirection,
  useCfdTradeExistingOpenPositionId,
  useCfdTradeExistingPositionQuantity,
  useCfdTradeIsClosingPosition,
  useCfdTradeIsInputZero,
  useCfdTradeIsReducingPosition,
  useCfdTradeKnownQuantity,
} from '../ticket/cfdTradeStore';
import { getCfdTradeMarketOrderConfirmationLocalizationKey } from '../ticket/confirmationKeys';
import { closeEditOpenPositionAndOpenTrade } from '../ticket/openCfdTrade';
import { modifyCfdPositionQuantity } from './cfdPositionChanges';

/** What the part that closes has come to. */
function RealisedResult({ share }: { share: number | undefined }) {
  const translate = useTranslate();
  const ppl = useCfdTradeExistingPositionPpl();
  const result = share === undefined || ppl === undefined ? undefined : round(ppl * share, 2);
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2', 'exceptZero');
  return (
    <KeyValueItem.HorizontalV2
      keyText={translate('cfd-trade.realised')}
      valueText={result === undefined ? '–' : format(result)}
      valueColor={getThemeColorNameForNumber(result ?? 0, 2, 'text1')}
      valueTestID="realised-result"
    />
  );
}

/** Who enters more than the position closes it and opens another one the other way: nobody should do that by a slip. */
function TurnedPosition({ quantity }: { quantity: number }) {
  const translate = useTranslate();
  const format = useInstrumentQuantityWithUnitsFormatter(useCfdTradeInstrument());
  const direction = useCfdTradeDirection() ?? 'buy';
  return (
    <KeyValueItem.HorizontalV2
      keyText={translate('cfd-trade.turned')}
      valueText={`${translate(`BuySellView.${direction}`)} ${format(quantity)}`}
      valueTestID="turned-position"
    />
  );
}

/** Trades on a position: adds to it, reduces, closes or turns it. */
export const CfdTradeModifyPositionQuantity = memo(function CfdTradeModifyPositionQuantity({
  footerPortalName,
}: {
  footerPortalName: string;
}) {
  const translate = useTranslate();
  const instrument = useCfdTradeInstrument();
  const direction = useCfdTradeDirection() ?? 'buy';
  const currentPrice = useInstrumentPriceForTradingDirection(instrument, direction);
  const isInputZero = useCfdTradeIsInputZero();
  const isReducing = useCfdTradeIsReducingPosition();
  const isClosing = useCfdTradeIsClosingPosition();
  const isMarketClosed = useIsCfdMarketClosed(instrument);
  const restriction = useInstrumentTradingRestrictedStatus(instrument);
  const isModifying = useReduxState(selectIsModifyingCfdPosition);
  const isUnderWay = useIsCfdOrderUnderWay(instrument?.ticker);
  const isLoading = isModifying || isUnderWay;
  const { closePosition, isClosingPosition } = useCloseCfdPositionWithAlertConfirmation(
    useCfdTradeExistingOpenPositionId() ?? '',
    'cfd-trade',
  );
  const whole = Math.abs(useCfdTradeExistingPositionQuantity() ?? 0);
  const knownQuantity = useCfdTradeKnownQuantity();
  const quantity = knownQuantity ?? 0;
  const scrollView = useRef<ScrollViewInstance>(null);
  const amount = useShakeableRef();
  const [isMissingShown, setIsMissingShown] = useState(false);
  const explainOldPrice = useExplainOldPrice();
  const press = () => {
    setIsMissingShown(isInputZero);
    if (isInputZero) amount.current?.shake();
    // Closing can't wait.
    else if (!isReducing && explainOldPrice) explainOldPrice();
    else void modifyCfdPositionQuantity({ currentPrice });
  };

  if (restriction === 'suspended') return <InstrumentTradingRestricted instrument={instrument} />;
  if (isMarketClosed) return <CfdTradeMarketClosed onCreatePendingOrderPress={closeEditOpenPositionAndOpenTrade} />;
  return (
    <>
      <CfdTradeDirectionControl marginTop={10} />
      {restriction && !isReducing ? (
        <InstrumentTradingRestricted instrument={instrument} />
      ) : (
        <>
          <CoreScrollView ref={scrollView} contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}>
            <CfdTradeOrderAmount disableSwitchingValueQuantity={false} shakableRef={amount} parentScrollViewRef={scrollView} />
          </CoreScrollView>
          <CfdTradeFooter
            footerPortalName={footerPortalName}
            missing={isMissingShown && isInputZero ? translate('cfd-trade.missing.amount') : undefined}
            buttonText={translate(
              isClosing ? 'PositionDetailsViewController.close' : getCfdTradeMarketOrderConfirmationLocalizationKey(direction),
            )}
            isFaded={isInputZero || (!isReducing && !!explainOldPrice)}
            isDisabled={!currentPrice || isClosingPosition}
            isLoading={isLoading}
            onPress={press}
            // What is left of it is smaller; only what goes beyond the position opens something.
            showsCosts={!isReducing || quantity > whole}
            secondary={
              isClosing ? undefined : (
                <CoreButton.LinkSmall
                  text={translate('PositionDetailsViewController.close')}
                  loading={isClosingPosition}
                  disabled={isLoading}
                  onPress={closePosition}
                  testID="close-whole-position"
                />
              )
            }
          >
            {isReducing && <RealisedResult share={knownQuantity === undefined ? undefined : Math.min(1, knownQuantity / whole)} />}
            {isReducing && quantity > whole && <TurnedPosition quantity={quantity - whole} />}
          </CfdTradeFooter>
        </>
      )}
    </>
  );
});
