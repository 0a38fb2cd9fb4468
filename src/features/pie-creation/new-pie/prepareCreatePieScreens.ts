import { awaitBriefly } from '@/core/util/time';
import { continuePress } from '@/core/util/unansweredPresses';
import { ensureAccountHasUnrestrictedTrading } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { generateCreatePieInitialAutoInvestmentPlan } from '@/features/pies/initialPlan';
import { useGetInstitutionalPie } from '@/features/pies/institutionalPieEndpoints';
import { fetchPieInvestmentPlanDepositLimits, fetchPieMinInvestmentFromSlices } from '@/features/pies/pieInvestmentLimits';
import { CreatePieActions, getCreatePieValue } from './createPieStore';
import { getSuggestedName } from './suggestedName';

type Gate = Promise<{ continue: boolean }>;

/** The slices of the pie that will be made: a copied one's, else the customer's own. */
export async function takeSlices(): Gate {
  // Every way on from there buys something.
  if (!(await continuePress(ensureAccountHasUnrestrictedTrading()))) return { continue: false };
  const socialPie = getCreatePieValue('socialPie');
  const group = getCreatePieValue('institutionalPieGroup');
  if (socialPie || !group) {
    CreatePieActions.setSlices(socialPie?.slices ?? getCreatePieValue('customPie').slices);
    return { continue: true };
  }
  const result = await useGetInstitutionalPie.execute({ path: { pieId: group.selectedPieId }, query: {} });
  if (!result.ok) result.error.handle();
  else CreatePieActions.setSlices(result.data.holdings.map(({ ticker, percent }) => ({ ticker, expectedShare: percent, issues: [] })));
  return { continue: result.ok };
}

export function suggestName(): void {
  if (!getCreatePieValue('name')) CreatePieActions.setName(getSuggestedName());
}

export async function preparePlan(): Gate {
  const limits = await continuePress(fetchPieInvestmentPlanDepositLimits({ type: 'slices', slices: getCreatePieValue('slices') ?? [] }));
  if (!limits?.ok) {
    limits?.error.handle();
    return { continue: false };
  }
  if (!getCreatePieValue('autoInvestmentPlan'))
    CreatePieActions.setAutoInvestmentPlan(generateCreatePieInitialAutoInvestmentPlan(limits.data));
  return { continue: true };
}

export const fetchMinInvestment = async (): Promise<void> =>
  void (await awaitBriefly(fetchPieMinInvestmentFromSlices(getCreatePieValue('slices') ?? [])));
