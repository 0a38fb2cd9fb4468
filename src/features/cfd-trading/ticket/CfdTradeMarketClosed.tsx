/*
 * Tells the customer that the market is closed and offers a new pending order instead, through a
 * handler that the caller passes in. The text comes from the ticket's instrument, and without a
 * text nothing is drawn.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useUpdateOnInterval } from '@/core/layout/useExecuteOnInterval';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import type { PressAction } from '@/core/ui/pressAction';
import { Time } from '@/core/util/time';
import { useMarketClosedDescription } from '@/features/instruments/getMarketClosedMessage';
import { useCfdTradeInstrument } from './cfdTradeHooks';

/** In place of an amount, while nothing can be traded. */
export function CfdTradeMarketClosed({ onCreatePendingOrderPress }: { onCreatePendingOrderPress: PressAction }) {
  const translate = useTranslate();
  const description = useMarketClosedDescription(useCfdTradeInstrument());
  // The description is worked out while rendering, so it stays current only if something renders
  // it again. This stays above the early return, as React needs the same hooks at each render.
  useUpdateOnInterval(Time.MINUTE);
  if (!description) return null;
  return (
    <CoreView flexGrow={1} alignItems="center" justifyContent="center" testID="cfd-trade-market-closed">
      <PresentationView title={translate('SelectQuantityView.marketClosed')} subtitle={description} />
      <CoreButton.PrimarySmall
        text={translate('PendingViewController.newOrder')}
        icon="pending-order-type-new-colour-flat"
        iconSize={28}
        onPress={onCreatePendingOrderPress}
      />
    </CoreView>
  );
}
