import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { Icon } from '@/core/ui/Icon';

type Props = { direction: TradingDirection; color: 'icon' | 'altIcon' };

/** Before a row: who bought gains when the price rises. */
export const CfdDirectionIcon = ({ direction, color }: Props) => (
  <Icon
    name={direction === 'buy' ? 'diagonal-up-width-thick-size-large' : 'diagonal-down-width-thick-size-large'}
    size={18}
    containerSize={32}
    color={color}
    marginLeft={20}
    marginRight={15}
  />
);
