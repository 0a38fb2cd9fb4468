import { useCash } from '@/store/account/cash';
import { getMarginLevelAfter } from '../marginLevel';
import { useCfdTradePartialExistingPosition } from '../ticket/cfdTradeHooks';
import {
  useCfdTradeIsInputZero,
  useCfdTradeIsReducingPosition,
  useCfdTradeMargin,
  useCfdTradeQuantity,
  useCfdTradeSpread,
} from '../ticket/cfdTradeStore';

/** In percent, what the order on display makes of the account's margin health; nothing without an amount, or before its margin is known. */
export function useMarginLevelOfOrder(): number | undefined {
  const { total, margin: held } = useCash() ?? {};
  const needed = useCfdTradeMargin();
  const spread = useCfdTradeSpread() ?? 0;
  const quantity = useCfdTradeQuantity() ?? 0;
  const position = useCfdTradePartialExistingPosition(['quantity', 'margin']);
  const isReducing = useCfdTradeIsReducingPosition();
  if (useCfdTradeIsInputZero() || needed === undefined || total == null || held == null) return undefined;
  // What is closed needs no margin any more.
  const freed = isReducing && position && !needed ? (position.margin ?? 0) * Math.min(1, quantity / Math.abs(position.quantity)) : 0;
  return getMarginLevelAfter({ total, margin: held }, { margin: needed - freed, spread });
}
