import { TradeHintIdSchema } from '@/core/schemas/hints';
import { TradingDirectionSchema } from '@/core/schemas/tradingDirection';

export const computedTexts = {
  'BuySellView.{}': TradingDirectionSchema.options,
  'hints.{}.{}': [...TradeHintIdSchema.options.map((id) => ['trade', id]), ['pie', 'rebalance']],
  'instrument.issue.{}.title': ['VIEW_ONLY'],
  // Their rows are counted until one has no title.
  'feature-list.{}.items.{}.title': [],
  'feature-list.{}.items.{}.description': [],
};
