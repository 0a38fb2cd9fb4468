import type { PieId } from '@/core/schemas/pies';
import { awaitBriefly } from '@/core/util/time';
import { continuePress } from '@/core/util/unansweredPresses';
import { ensureAccountHasUnrestrictedTrading } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { useGetAvailableDepositMethods, useGetDepositFees, useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { useGetAnnualAverageReturnRates } from '../annualReturnRates';
import { fetchPie, fetchPieToEdit } from '../fetchPies';
import { extractPieSlicesTickers } from '../pieFacts';
import { fetchPieInvestmentPlanDepositLimits } from '../pieInvestmentLimits';
import { getHasPie, getPie } from '../pieStore';

// What these screens need before they show anything. What is missing says so itself, and the screen stays away.

type Answer = { continue: boolean };
const path = { category: 'autoinvest' } as const;

/** The limits must be there; without the returns there is merely no projection. */
export async function preparePlan(pieId: PieId): Promise<Answer> {
  if (!(await continuePress(ensureAccountHasUnrestrictedTrading()))) return { continue: false };
  const isKnown = getHasPie(pieId);
  const pie = await continuePress(fetchPie(pieId));
  if (!pie.ok) {
    pie.error.handle();
    return { continue: false };
  }
  if (isKnown && !(await continuePress(fetchPieToEdit(pieId)))) return { continue: false };
  // Those of its slices as they are now: the page has nothing to show without them.
  const [limits] = await continuePress(
    Promise.all([
      fetchPieInvestmentPlanDepositLimits({ type: 'id', pieId }),
      awaitBriefly(useGetAnnualAverageReturnRates.execute({ body: { tickers: extractPieSlicesTickers(getPie(pieId)) } })),
    ]),
  );
  if (limits?.ok === false) limits.error.handle();
  return { continue: limits?.ok === true };
}

/** For a first deposit: as they are now. */
export async function preparePaymentMethods(): Promise<Answer> {
  const options = { staleAfterMs: 0 };
  const answers = await continuePress(
    Promise.all([
      useGetAvailableDepositMethods.execute({ path }, options),
      useGetSavedDepositMethods.execute({ path }, options),
      useGetDepositFees.execute({}, options),
    ]),
  );
  const failed = answers.find((answer) => !answer.ok);
  if (failed?.ok === false) failed.error.handle();
  return { continue: failed === undefined };
}

/** For the payments after it. */
export async function prepareMethodChange(): Promise<Answer> {
  if (!(await continuePress(ensureAccountHasUnrestrictedTrading()))) return { continue: false };
  const requests = [
    () => useGetAvailableDepositMethods.execute({ path }),
    () => useGetSavedDepositMethods.execute({ path }, { staleAfterMs: 0 }),
    () => useGetDepositFees.execute({}),
  ];
  for (const request of requests) {
    const answer = await request();
    if (answer.ok) continue;
    answer.error.handle();
    return { continue: false };
  }
  return { continue: true };
}
