import { LayoutAnimationTrigger } from '@/core/ui/components/LayoutAnimationTrigger';
import { usePendingOrdersCountForInstrument } from '@/store/account/pendingOrders';
import { usePositionsCountForInstrument } from '@/store/account/positions';

// The section that comes with the first position or order of an instrument, and goes with the last, moves the others softly.

type Props = { ticker: string; enabled: boolean };

const Positions = ({ ticker, enabled }: Props) => (
  <LayoutAnimationTrigger enabled={enabled} trigger={usePositionsCountForInstrument(ticker)} />
);
const PendingOrders = ({ ticker, enabled }: Props) => (
  <LayoutAnimationTrigger enabled={enabled} trigger={usePendingOrdersCountForInstrument(ticker)} />
);

export const InstrumentCfdPositionsLayoutAnimationTrigger = (props: Props) => <Positions key={props.ticker} {...props} />;
export const InstrumentPendingOrdersLayoutAnimationTrigger = (props: Props) => <PendingOrders key={props.ticker} {...props} />;
