import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { Icon } from '@/core/ui/Icon';
import { ListItem } from '@/core/ui/ListItem';
import { useCancelCfdPendingOrderWithAlertConfirmation } from '@/features/trading/cancelCfdOrders';
import { useCloseCfdPositionWithAlertConfirmation } from '@/features/trading/closeCfdPositions';
import type { ContextMenuParams } from './equityInvestmentItemContextMenu';
import { InstrumentRowContextMenuContent } from './InstrumentRowContextMenuContent';

const CloseIcon = () => <Icon name="actions-utilities-circle-close" size={25} containerSize={32} color="icon" />;

const EndItem = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <ListItem.Master small title={title} leftColumn LeftColumnContentComponent={CloseIcon} onPress={onPress} testID="end-item-context-menu" />
);

type Props<Item> = FlyoutContentProps<ContextMenuParams & Item>;

export const CfdPositionItemContextMenuContent = ({ positionId, ...props }: Props<{ positionId?: string }>) => (
  <InstrumentRowContextMenuContent {...props}>
    {positionId && <ClosePosition positionId={positionId} close={props.close} sourceUI={props.sourceUIs.trading} />}
  </InstrumentRowContextMenuContent>
);

function ClosePosition({ positionId, close, sourceUI }: { positionId: string; close: () => void; sourceUI: string }) {
  const { closePosition } = useCloseCfdPositionWithAlertConfirmation(positionId, sourceUI);
  const press = () => {
    close();
    closePosition();
  };
  return <EndItem title={useTranslate()('home.table.close-position')} onPress={press} />;
}

export const CfdPendingOrderItemContextMenuContent = ({ orderId, ...props }: Props<{ orderId?: string }>) => (
  <InstrumentRowContextMenuContent {...props}>
    {orderId && <CancelOrder orderId={orderId} close={props.close} sourceUI={props.sourceUIs.trading} />}
  </InstrumentRowContextMenuContent>
);

function CancelOrder({ orderId, close, sourceUI }: { orderId: string; close: () => void; sourceUI: string }) {
  const { cancelOrder } = useCancelCfdPendingOrderWithAlertConfirmation(orderId, sourceUI);
  const press = () => {
    close();
    cancelOrder();
  };
  return <EndItem title={useTranslate()('home.table.cancel-order')} onPress={press} />;
}
