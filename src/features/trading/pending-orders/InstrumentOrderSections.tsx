import type { ReactNode } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenHandle } from '@/core/layout/registerScreen';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentScreenSection } from '@/features/instruments/InstrumentScreenSection';
import { InstrumentScreenPaddingHorizontal, MaxItemsPerInstrumentScreenSection } from '@/features/instruments/instrumentSections';
import { useAccountTradingDataFailedWithNoData } from '@/store/account/accountTradingData';
import { AccountTradingDataRetryComponent } from '@/store/account/AccountTradingDataRetryComponent';
import { usePendingOrdersForInstrument } from '@/store/account/pendingOrders';
import { usePositionsForInstrument } from '@/store/account/positions';
import { CfdOpenPositionItem } from '../CfdOpenPositionItem';
import { PendingOrderItem } from '../PendingOrderItem';
import { type InstrumentOrdersParams, instrumentCfdPositionsScreen, instrumentPendingOrdersScreen } from './instrumentOrderScreens';
import type { TradingOrderItemProps } from './TradingOrderItemContainer';

type SectionProps = { instrument: Instrument; sourceUI: string };
type Props = SectionProps & {
  sectionId: 'pendingOrders' | 'positions';
  title: string;
  ids: readonly string[];
  screen: ScreenHandle<InstrumentOrdersParams>;
  render: (id: string, props: TradingOrderItemProps) => ReactNode;
};

/** The newest of them; the rest has a page of its own. */
function OrdersSection({ instrument: { ticker }, sourceUI, sectionId, title, ids, screen, render }: Props) {
  if (ids.length === 0) return null;
  const shown = ids.slice(0, MaxItemsPerInstrumentScreenSection);
  return (
    <InstrumentScreenSection
      sectionId={sectionId}
      title={title}
      onRightTextPress={ids.length > shown.length ? () => void screen.open({ ticker, instrumentSourceUI: sourceUI }) : undefined}
    >
      {shown.map((id, index) =>
        render(id, {
          hasBorder: true,
          isFirstItem: index === 0,
          isLastItem: index === shown.length - 1,
          marginHorizontal: InstrumentScreenPaddingHorizontal,
          sourceUI: `instrument-${sourceUI}`,
        }),
      )}
    </InstrumentScreenSection>
  );
}

export function InstrumentPendingOrdersSection(props: SectionProps) {
  const translate = useTranslate();
  const orders = usePendingOrdersForInstrument(props.instrument.ticker, { sorted: true });
  const count = orders.length;
  return (
    <OrdersSection
      {...props}
      sectionId="pendingOrders"
      title={count === 1 ? translate('label.single-pending-order') : translate('label.pending-orders-count', { count: String(count) })}
      ids={orders.map(({ orderId }) => orderId)}
      screen={instrumentPendingOrdersScreen}
      render={(id, row) => <PendingOrderItem key={id} orderId={id} {...row} />}
    />
  );
}

export function InstrumentCfdPositionsSection(props: SectionProps) {
  const translate = useTranslate();
  const positions = usePositionsForInstrument(props.instrument.ticker, { sorted: true });
  const isUnknown = useAccountTradingDataFailedWithNoData();
  if (props.instrument.category !== 'CFD') return null;
  if (isUnknown && positions.length === 0) {
    return (
      <InstrumentScreenSection sectionId="positions" title={translate('label.open-positions')}>
        <AccountTradingDataRetryComponent />
      </InstrumentScreenSection>
    );
  }
  return (
    <OrdersSection
      {...props}
      sectionId="positions"
      title={translate('label.open-positions')}
      ids={positions.map(({ positionId }) => positionId)}
      screen={instrumentCfdPositionsScreen}
      render={(id, row) => <CfdOpenPositionItem key={id} positionId={id} {...row} />}
    />
  );
}
