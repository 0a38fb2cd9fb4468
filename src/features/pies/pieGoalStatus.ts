import { weakMapMemoize } from '@reduxjs/toolkit';
import type { TextKey } from '@/core/l10n/textKey';
import type { Pie, PieId } from '@/core/schemas/pies';
import { RecurringIntervalBaseSchema } from '@/core/schemas/recurringPayments';
import type { ColorName } from '@/core/ui/palettes';
import { type CalendarDate, getToday } from '@/core/util/calendarDate';
import { calculatePieAar, calculateProjectedValue } from './pieProjection';
import { useAnnualReturnRates } from './piesSlice';
import { usePie, usePieHasMissingPaymentMethod } from './pieStore';

export type PieGoalStatus = 'GOAL_REACHED' | 'BEHIND' | 'ON_TRACK' | 'AHEAD';

/** Of the projected value to the goal: up to the first a plan is behind, from the second on ahead. */
export const PieGoalBehindThreshold = 0.9;
export const PieGoalAheadThreshold = 1.1;

type Rates = Readonly<Record<string, number>>;

/** What the pie's plan comes to by its end. Nothing for a pie without one, or while the returns of its instruments are unknown. */
export function extractPieAutoInvestProjectedValue(rates: Rates, pie: Pie | undefined, startDate: CalendarDate): number | undefined {
  const { recurringPayment, endDate } = pie?.settings ?? {};
  const averageAnnualReturn = calculatePieAar(rates, pie?.instruments ?? []);
  if (!pie || !recurringPayment || !endDate || averageAnnualReturn === undefined) return undefined;
  const { nextExecutionDate } = recurringPayment;
  return calculateProjectedValue({
    startDate,
    endDate,
    initialInvestmentAmount: pie.result.priceAvgValue,
    additionalInvestment: pie.result.cash,
    recurringDepositAmount: recurringPayment.amount,
    recurringInterval: RecurringIntervalBaseSchema.parse(recurringPayment),
    nextDepositDate: nextExecutionDate && nextExecutionDate >= startDate ? nextExecutionDate : undefined,
    averageAnnualReturn,
  });
}

export function getPieGoalStatus(rates: Rates, pie: Pie | undefined, startDate: CalendarDate): PieGoalStatus | undefined {
  const { goal, recurringPayment } = pie?.settings ?? {};
  if (!pie || !recurringPayment?.active || !goal || pie.progress == null) return undefined;
  if (pie.progress >= 1) return 'GOAL_REACHED';
  const projectedValue = extractPieAutoInvestProjectedValue(rates, pie, startDate);
  if (!projectedValue) return undefined;
  const ratio = projectedValue / goal;
  if (ratio <= PieGoalBehindThreshold) return 'BEHIND';
  return ratio < PieGoalAheadThreshold ? 'ON_TRACK' : 'AHEAD';
}

/** Many rows ask for it, at every change of any store. */
const getRememberedStatus = weakMapMemoize(getPieGoalStatus);

/** As of today; nothing for a pie without a goal, or whose plan rests or has nothing to be paid with. */
export function usePieGoalStatus(pieId: PieId | undefined): PieGoalStatus | undefined {
  const pie = usePie(pieId);
  const rates = useAnnualReturnRates();
  const isPaid = !usePieHasMissingPaymentMethod(pieId);
  const status = getRememberedStatus(rates, pie, getToday());
  return isPaid || status === 'GOAL_REACHED' ? status : undefined;
}

export const getPieGoalStatusLocalisationKey = (status: PieGoalStatus): TextKey => `pie.autoInvest.goal.status.${status}`;

const colors: Record<PieGoalStatus, ColorName> = { AHEAD: 'dusk', BEHIND: 'negative', ON_TRACK: 'positive', GOAL_REACHED: 'positive' };
export const getPieGoalStatusColor = (status: PieGoalStatus): ColorName => colors[status];
