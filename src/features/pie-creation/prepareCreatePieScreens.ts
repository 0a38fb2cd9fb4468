/*
 * Fills the create-pie store with what the next steps need: slices, a name, a deposit plan and the
 * minimum investment. `takeSlices` has to come first, because the plan and the minimum are both
 * asked for the slices in the store and fall back to an empty list. The steps that return a `Gate`
 * say whether to go on, and they hand a failed request's error to its own handler.
 */
import { addYears, getCalendarDateParts, getToday } from '@/core/util/calendarDate';
import { awaitBriefly } from '@/core/util/time';
import { useGetInstitutionalPie } from '@/features/pies/institutionalPieEndpoints';
import {
  type PieInvestmentPlanDepositLimits,
  fetchPieInvestmentPlanDepositLimits,
  fetchPieMinInvestmentFromSlices,
} from '@/features/pies/pieInvestmentLimits';
import { CreatePieActions, type NewPiePlan, getCreatePieValue } from './new-pie/createPieStore';
import { getSuggestedName } from './new-pie/suggestedName';

type Gate = Promise<{ continue: boolean }>;

/** The slices of the pie that will be made: a copied one's, else the customer's own. */
export async function takeSlices(): Gate {
  const socialPie = getCreatePieValue('socialPie');
  const group = getCreatePieValue('institutionalPieGroup');
  // A social pie wins over a chosen group, and with neither the customer's own slices are taken.
  // Only a group on its own needs a request.
  if (socialPie || !group) {
    CreatePieActions.setSlices(socialPie?.slices ?? getCreatePieValue('customPie').slices);
    return { continue: true };
  }
  const result = await useGetInstitutionalPie.execute({ path: { pieId: group.selectedPieId }, query: {} });
  if (!result.ok) result.error.handle();
  else CreatePieActions.setSlices(result.data.holdings.map(({ ticker, percent }) => ({ ticker, expectedShare: percent, issues: [] })));
  // After a failure the slices in the store are left as they were.
  return { continue: result.ok };
}

export function suggestName(): void {
  // A name that is already there is kept, so calling this again doesn't replace it.
  if (!getCreatePieValue('name')) CreatePieActions.setName(getSuggestedName());
}

const YEARS = 10;
const USUAL_DEPOSIT = 100;

/** Every month from today on. Its return comes with the slices. */
export function generateCreatePieInitialAutoInvestmentPlan({
  initialMin,
  initialMax,
  recurringMin,
  minInvestment,
}: PieInvestmentPlanDepositLimits): NewPiePlan {
  // Read once, so that the start, the end and the day of the month all come from the same date.
  // The day stops at 28, which every month has: a plan begun on the 31st runs on the 28th.
  const startDate = getToday();
  // Rounds the stricter minimum up to a whole amount, raises it to the usual 100, and applies the
  // maximum last. With a least of 150.2, a `minInvestment` of 20 and a maximum of 5000 it gives
  // 151; a least of 1 gives 100; a maximum of 50 gives 50.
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

export async function preparePlan(): Gate {
  const limits = await fetchPieInvestmentPlanDepositLimits({ type: 'slices', slices: getCreatePieValue('slices') ?? [] });
  // No result at all also stops the step, only without an error to handle.
  if (!limits?.ok) {
    limits?.error.handle();
    return { continue: false };
  }
  // A plan that is already in the store is kept, even if the limits have changed since.
  if (!getCreatePieValue('autoInvestmentPlan'))
    CreatePieActions.setAutoInvestmentPlan(generateCreatePieInitialAutoInvestmentPlan(limits.data));
  return { continue: true };
}

export const fetchMinInvestment = async (): Promise<void> =>
  void (await awaitBriefly(fetchPieMinInvestmentFromSlices(getCreatePieValue('slices') ?? [])));
