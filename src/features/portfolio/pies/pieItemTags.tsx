/*
 * Turns what the stores know of one pie into at most two short labels with icons. The facts are
 * read first, each by its own hook; then the possible tags stand in a fixed order, those that
 * don't apply fall out, and the first that remain are kept. The text about regular deposits has a
 * hook of its own and comes last, so it shows only where fewer than two other tags apply.
 */
import type { ComponentType } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieId } from '@/core/schemas/pies';
import { CircularRedWarningIcon, CircularYellowWarningIcon } from '@/core/ui/components/CircularYellowWarningIcon';
import { Icon } from '@/core/ui/Icon';
import { filterFalsy } from '@/core/util/collections';
import { usePieGoalStatus } from '@/features/pies/pieGoalStatus';
import { PieGoalStatusIcon } from '@/features/pies/PieGoalStatusIcon';
import { useIsPieInlineNotificationDismissed, useShouldDisplayPieRecurringPaymentError } from '@/features/pies/pieInlineNotifications';
import {
  useHasPieInstrumentsIssues,
  useIsPiePlanRunning,
  usePieAutoInvestAmount,
  usePieHasMissingPaymentMethod,
  usePieRecurringInterval,
} from '@/features/pies/pieStore';
import { usePieBalance } from '@/features/pies/refusedPieOrders';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import type { PieItemTag } from '../PieTags';

const MOST_TAGS = 2;
const SIZE = 16;

/**
 * Looked up by the goal status itself. These are components made once, at module level: made anew
 * at each render, they would be other types to React, which would mount the icons again.
 */
const goalIcons = {
  GOAL_REACHED: () => <PieGoalStatusIcon status="GOAL_REACHED" size={SIZE} />,
  BEHIND: () => <PieGoalStatusIcon status="BEHIND" size={SIZE} />,
  ON_TRACK: () => <PieGoalStatusIcon status="ON_TRACK" size={SIZE} />,
  AHEAD: () => <PieGoalStatusIcon status="AHEAD" size={SIZE} />,
};
const RedWarningIcon = () => <CircularRedWarningIcon size={SIZE} />;
const YellowWarningIcon = () => <CircularYellowWarningIcon size={SIZE} />;
const AutoInvestIcon = () => <Icon name="16-plus" size={SIZE} marginLeft={1} color="positive" />;

/** The two weightiest things to say of a pie. */
export function usePieItemTags(pieId: PieId): readonly PieItemTag[] {
  const translate = useTranslate();
  const goal = usePieGoalStatus(pieId);
  const lacksPaymentMethod = usePieHasMissingPaymentMethod(pieId);
  const hasFailedDeposit = useShouldDisplayPieRecurringPaymentError(pieId);
  const hasIssues = useHasPieInstrumentsIssues(pieId);
  const areIssuesDismissed = useIsPieInlineNotificationDismissed(pieId, 'instruments-issues');
  const { score } = usePieBalance(pieId);
  const autoInvest = useAutoInvestText(pieId);

  // A text that has no translation becomes an empty one, so the tag keeps its icon and its place.
  const toTag = (key: string, TagIcon: ComponentType) => ({ text: translate(key) ?? '', Icon: TagIcon });
  // The order of the entries is their rank. A pie that is BEHIND, lacks a payment method and had a
  // failed deposit shows the first two, and the third is cut. The cut has to follow the filter, or
  // entries that don't apply would use up the places.
  return filterFalsy([
    goal && toTag(`pie.autoInvest.goal.status.${goal}`, goalIcons[goal]),
    lacksPaymentMethod && toTag('label.missing-payment-method', RedWarningIcon),
    hasFailedDeposit && toTag('RecurringPayment.lastDepositFailed', RedWarningIcon),
    hasIssues && !areIssuesDismissed && toTag('pies.notification.instrument-issues.title', YellowWarningIcon),
    (score === 'REFUSED' || score === 'SLIGHTLY_UNBALANCED' || score === 'VERY_UNBALANCED') &&
      toTag(`pies.balance-score.${score}.title`, score === 'SLIGHTLY_UNBALANCED' ? YellowWarningIcon : RedWarningIcon),
    !lacksPaymentMethod && autoInvest !== undefined && { text: autoInvest, Icon: AutoInvestIcon },
  ]).slice(0, MOST_TAGS);
}

/**
 * Periods may share a key and differ in their count: TWO_MONTHS and SIX_MONTHS are both
 * everyMonth, with 2 and 6. A period that isn't listed yields undefined, and so no text.
 */
const intervals: Partial<Record<string, { key: string; count?: string }>> = {
  DAY: { key: 'daily' },
  WEEK: { key: 'weekly' },
  TWO_WEEKS: { key: 'everyWeek', count: '2' },
  MONTH: { key: 'monthly' },
  TWO_MONTHS: { key: 'everyMonth', count: '2' },
  SIX_MONTHS: { key: 'everyMonth', count: '6' },
};

/** "£50 monthly", while the plan runs. */
function useAutoInvestText(pieId: PieId): string | undefined {
  const translate = useTranslate();
  const format = useCurrencyFormatter('monetary-precision', useAccountCurrencyCode(), 'never');
  const recurring = usePieRecurringInterval(pieId);
  const amount = usePieAutoInvestAmount(pieId);
  const isActive = useIsPiePlanRunning(pieId);
  const interval = recurring && intervals[recurring.paymentPeriodicity];
  // An amount of 0 counts as none, just like a missing or unlisted period or a plan that doesn't
  // run.
  if (!interval || !amount || !isActive) return undefined;
  // MONTH passes the amount alone, TWO_WEEKS also a count of '2'.
  return translate(`pies.autoInvest.amount-for-interval.${interval.key}`, {
    amount: format(amount),
    ...(interval.count && { count: interval.count }),
  });
}
