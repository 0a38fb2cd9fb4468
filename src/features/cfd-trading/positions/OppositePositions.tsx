import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getTradingDirectionFromNumber } from '@/core/util/tradingDirection';
import type { Instrument } from '@/features/instruments/instrument';
import { useInstrumentQuantityWithUnitsFormatter } from '@/features/instruments/instrumentFormatters';
import { confirmClosing, useCloseChosenCfdPositions } from '@/features/trading/closeCfdPositions';
import { getTotalQuantity } from '@/store/account/accountFigures';
import { getPosition } from '@/store/account/positions';
import { cfdTradeScreen } from '../ticket/cfdTradeScreen';
import { watchCfdTicket } from '../ticket/cfdTradeStore';
import { usePositionsForInstrumentWithWsSubscription } from '../usePositionTickersWithMarketOpen';

type Props = { instrument: Instrument; direction: TradingDirection; canClose: boolean };

/** Selling what one has bought doesn't close it here: who believes so holds both from then on, and pays for both. */
export function OppositePositions({ instrument, direction, canClose }: Props) {
  const translate = useTranslate();
  const format = useInstrumentQuantityWithUnitsFormatter(instrument);
  const { executeClose } = useCloseChosenCfdPositions('cfd-trade');
  const positions = usePositionsForInstrumentWithWsSubscription(instrument.ticker, { sorted: true }).filter(
    ({ quantity }) => getTradingDirectionFromNumber(quantity) !== direction,
  );
  if (positions.length === 0) return null;
  const close = async (ids: readonly string[]) => {
    const { isHere } = watchCfdTicket();
    await executeClose(ids);
    if (isHere() && !ids.some(getPosition)) cfdTradeScreen.closeAllModals();
  };
  const text = translate(`cfd-trade.opposite.${direction}`, { quantity: format(Math.abs(getTotalQuantity(positions))) });
  return (
    <CoreView marginHorizontal={20} marginBottom={12} padding={10} borderRadius={10} backgroundColor="altBackground">
      <CoreText.DescriptionRegular
        textAlign="center"
        lineHeight="compact"
        monospacedDigits
        onLinkPress={() =>
          confirmClosing(
            positions.map(({ positionId }) => positionId),
            close,
          )
        }
        testID="opposite-positions"
      >
        {canClose ? `${text} <a>${translate('cfd-trade.opposite.close')}</a>` : text}
      </CoreText.DescriptionRegular>
    </CoreView>
  );
}
