import type { TradingType } from '@/core/schemas/accountKinds';
import type { PotItemType } from '@/features/wallets/potItems';
import type { WidgetGroupId } from './widgetGroups';

export const WidgetsPaddingTop = 5;
export const WidgetsPaddingBottom = 20;
export const WidgetGroupMarginTop = 15;

type Known = {
  accountBreakdownHeight: number;
  stepsCount: number;
  canShowPlugs: boolean;
  canShowChat: boolean;
  canShowWithdrawals: boolean;
  /** With their margins, as they were drawn. */
  measured?: Partial<Record<WidgetGroupId, number>>;
};

const STEP = { height: 55, gap: 5 };

function estimate(id: WidgetGroupId, known: Known): number {
  switch (id) {
    case 'account-progress':
      return 56 + STEP.height * known.stepsCount + STEP.gap * (known.stepsCount - 1);
    case 'account-value':
      return 71;
    case 'account-breakdown':
      return known.accountBreakdownHeight;
    case 'plugs':
      return known.canShowPlugs ? 105 : 0;
    case 'support-chat':
      return known.canShowChat ? 109 : 0;
    case 'withdrawals':
      return known.canShowWithdrawals ? 70 : 0;
  }
}

/** How much room the widgets take, so that the panel lies below them before they are drawn. Large texts may need more than that. */
export function calculateContentHeight(ids: readonly WidgetGroupId[], known: Known): number {
  const heights = ids.map((id) => {
    const height = estimate(id, known);
    return height === 0 ? 0 : known.measured?.[id] || height + WidgetGroupMarginTop;
  });
  return heights.reduce((sum, height) => sum + height, WidgetsPaddingTop + WidgetsPaddingBottom);
}

export function getInitialAccountBreakdownHeight(tradingType: TradingType | undefined, potItems?: readonly PotItemType[]): number {
  if (!tradingType || tradingType === 'CASH_ISA' || tradingType === 'UNKNOWN') return 0;
  if (tradingType === 'EQUITY' && potItems) return potItems.includes('get-card') ? 150 : 146;
  return tradingType === 'EQUITY' || tradingType === 'CRYPTO' ? 145 : 146;
}
