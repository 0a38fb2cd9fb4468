import type { EquityOrderType } from '../equityTradeScreen';

export const logTradeScreenOpened = (_initialTab: EquityOrderType): void => {};
