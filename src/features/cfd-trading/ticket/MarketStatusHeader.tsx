/*
 * Draws a row that opens a flyout about the closed market when pressed. The ticker comes from the
 * ticket's store, while the instrument and the mode come from the caller.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import type { Instrument } from '@/features/instruments/instrument';
import { marketClosedFlyout } from '@/features/instruments/marketClosedFlyout';
import { InstrumentMarketStatusIcon } from '@/features/instruments/MarketStatusIcon';
import type { CfdTradeMode } from './cfdTicket';
import { useIsCfdMarketClosed } from './cfdTradeHooks';
import { useCfdTradeTicker } from './cfdTradeStore';

/** That the market is closed, where the order is for it. */
export function MarketStatusHeader({ instrument, mode }: { instrument: Instrument | undefined; mode: CfdTradeMode }) {
  const translate = useTranslate();
  const ticker = useCfdTradeTicker();
  const isClosed = useIsCfdMarketClosed(instrument);
  // The ticker may still be undefined here, but the row that calls this is drawn only where there
  // is one.
  const open = marketClosedFlyout.useOpen(() => ({ ticker }));
  // A pending order that is being changed gets no header, even while the market is closed.
  if (!ticker || !isClosed || mode === 'modify-pending-order') return null;
  return (
    <CoreRow justifyContent="center" gap={6} padding={10} onPress={open} testID="market-closed-header">
      <CoreText.Caption underline>{translate('SelectQuantityView.marketClosed')}</CoreText.Caption>
      <InstrumentMarketStatusIcon ticker={ticker} />
    </CoreRow>
  );
}
