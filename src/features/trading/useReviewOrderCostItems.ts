import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ReviewOrderSummaryItem } from '@/core/ui/components/ReviewOrder';
import { recordEntries } from '@/core/util/collections';
import { useReviewedOrder } from './place-order/orderMachine';
import { useTradingCurrency } from './tradingCurrency';

type Options = {
  orderCosts: { costs: Record<string, number>; total: number } | null | undefined;
  /** A quantity is worth what its price will be: its total is an estimate. */
  orderType: 'value' | 'quantity';
  hasAbsoluteTotal?: boolean;
  /** That of the order or ticket on display, unless given. */
  currency?: string;
};

/** What is charged for an order, and last of all what it comes to. No cost is hidden, also one that has no name here yet. */
export function useReviewOrderCostItems({ orderCosts, orderType, hasAbsoluteTotal = false, currency }: Options) {
  const translate = useTranslate();
  // Behind the review the ticket may still get another currency.
  const ofTicket = useTradingCurrency();
  const ofOrder = useReviewedOrder()?.currency;
  const format = useCurrencyFormatter('precision-2', currency ?? ofOrder ?? ofTicket);
  if (!orderCosts) return [];
  const { costs, total } = orderCosts;
  return [
    ...recordEntries(costs)
      .filter(([, cost]) => cost !== 0)
      .map(([name, cost]) => ({
        type: 'key-value' as const,
        testID: `order-cost-${name}`,
        label: translate([`Cost.${name}`, 'Cost.other']) ?? '',
        value: format(cost),
      })),
    {
      type: 'key-value' as const,
      testID: 'order-total',
      label: translate('Cost.total'),
      value: `${orderType === 'quantity' ? '~' : ''}${format(hasAbsoluteTotal ? Math.abs(total) : total)}`,
    },
  ] satisfies ReviewOrderSummaryItem[];
}
