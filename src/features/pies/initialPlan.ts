import { addYears, getCalendarDateParts } from '@/core/util/calendarDate';
import { getPaymentDay } from '@/features/payments/paymentDay';
import type { PieInvestmentPlanDepositLimits } from './pieInvestmentLimits';
import type { EditedPiePlan } from './PieInvestmentPlanEditor';

const YEARS = 10;
const USUAL_DEPOSIT = 100;

/** Every month from today on: its first deposit is today's payment. Its return comes with the slices. */
export function generateCreatePieInitialAutoInvestmentPlan({
  initialMin,
  initialMax,
  recurringMin,
  minInvestment,
}: PieInvestmentPlanDepositLimits): EditedPiePlan & { averageAnnualReturn: number } {
  const startDate = getPaymentDay();
  const choose = (least: number) => Math.min(initialMax, Math.max(USUAL_DEPOSIT, Math.ceil(Math.max(least, minInvestment))));
  return {
    startDate,
    endDate: addYears(startDate, YEARS),
    initialInvestmentAmount: choose(initialMin),
    additionalInvestment: 0,
    recurringDepositAmount: choose(recurringMin),
    recurringInterval: { paymentPeriodicity: 'MONTH', executionDayOfMonth: Math.min(28, getCalendarDateParts(startDate).day) },
    averageAnnualReturn: 0,
    autoInvestDistributionType: 'SELF_BALANCING',
  };
}
