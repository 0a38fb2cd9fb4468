import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { PieId } from '@/core/schemas/pies';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { useGetInstitutionalPie } from '@/features/pies/institutionalPieEndpoints';
import { useGetPieEndpoint } from '@/features/pies/pieEndpoints';
import { calculatePieTotalValue } from '@/features/pies/pieFacts';
import { useExecutePieInvest } from '@/features/pies/pieOrderEndpoints';
import type { CreatePieRequestPayload } from '@/features/pies/piePlanSchemas';
import { calculateProjectedValue } from '@/features/pies/pieProjection';
import type { PieBuy } from '@/features/pies/pieSchemas';
import { getAccountCurrencyCode, getAccountType } from '@/store/customer/customer';
import { useCopyInstitutionalPie, useCreateCustomPie } from './createPieEndpoints';
import { CreatePieStateManagerActions, getCreatePieStateManagerValue } from './createPieState';
import { getCreatePieValue } from './createPieStore';
import { makePieOnce } from './makePieOnce';
import { noteSocialPieCopy } from './startCopyingSocialPie';

const { setIsFirstInvestmentUnanswered } = CreatePieStateManagerActions;

/** "error" leaves the customer where they are, with all choices kept; after "abort" there is nobody to go on for. */
export type CreatePieOutcome = 'created' | 'error' | 'abort';

const fail = (error: { handle: () => void }): CreatePieOutcome => {
  error.handle();
  return 'error';
};

function getPlanFields(): Partial<CreatePieRequestPayload> {
  const plan = getCreatePieValue('autoInvestmentPlan');
  if (!plan || getCreatePieValue('investingPlanType') !== 'AUTOINVEST') return {};
  return {
    endDate: plan.endDate,
    autoInvestDistributionType: plan.autoInvestDistributionType,
    initialInvestment: plan.initialInvestmentAmount,
    goal: Math.round(calculateProjectedValue(plan)),
    recurringPayment: {
      ...plan.recurringInterval,
      amount: plan.recurringDepositAmount,
      ...(getAccountType() === 'DEMO' && { paymentProvider: 'DEMO' }),
    },
  };
}

async function send() {
  const body: CreatePieRequestPayload = {
    name: getCreatePieValue('name')?.trim() ?? '',
    icon: getCreatePieValue('icon'),
    instrumentShares: Object.fromEntries((getCreatePieValue('slices') ?? []).map(({ ticker, expectedShare }) => [ticker, expectedShare])),
    ...getPlanFields(),
  };
  const group = getCreatePieValue('institutionalPieGroup');
  if (!group || getCreatePieValue('socialPie')) return useCreateCustomPie.execute({ body });
  const original = await useGetInstitutionalPie.execute({ path: { pieId: group.selectedPieId }, query: {} });
  if (!original.ok) return original;
  const { id: institutionalPieId, version: institutionalPieVersion } = original.data;
  return useCopyInstitutionalPie.execute({
    body: { ...body, institutionalPieId, institutionalPieVersion, currencyCode: getAccountCurrencyCode() ?? '' },
  });
}

/** Makes the pie that the customer has put together. */
export async function createPie(): Promise<CreatePieOutcome> {
  if (getCreatePieStateManagerValue('createdPieId') !== undefined) return 'created';
  const pieId = await makePieOnce({
    name: getCreatePieValue('name') ?? '',
    send,
    idsBeforeUnanswered: getCreatePieStateManagerValue('pieIdsBeforeUnansweredCreate'),
    setIdsBeforeUnanswered: CreatePieStateManagerActions.setPieIdsBeforeUnansweredCreate,
  });
  if (typeof pieId !== 'number') return pieId;
  CreatePieStateManagerActions.setCreatedPieId(pieId);
  const original = getCreatePieValue('socialPie');
  if (original) noteSocialPieCopy(original.id, pieId);
  return 'created';
}

/** Whether the pie has got its first money after all; an error while nobody can say. */
async function readFirstInvestment(pieId: PieId) {
  const result = await useGetPieEndpoint.execute({ path: { pieId } });
  if (result.ok) setIsFirstInvestmentUnanswered(false);
  return result.ok ? { isInvested: result.data.action != null || calculatePieTotalValue(result.data) > 0 } : result;
}

/** Makes the pie and invests in it once. When only the second part fails, another try only invests. */
export async function createManualInvestPie(amount: number, buys: readonly PieBuy[]): Promise<CreatePieOutcome> {
  const outcome = await createPie();
  const pieId = getCreatePieStateManagerValue('createdPieId');
  if (outcome !== 'created' || pieId === undefined) return outcome;
  const session = getSessionStamp();
  if (getCreatePieStateManagerValue('isFirstInvestmentUnanswered')) {
    const earlier = await readFirstInvestment(pieId);
    if (!isCurrentSession(session)) return 'abort';
    if ('error' in earlier) return fail(earlier.error);
    if (earlier.isInvested) return 'created';
  }
  const result = await useExecutePieInvest.execute({
    path: { pieId },
    query: { distributionType: 'BY_TARGETS' },
    body: { amount, orders: [...buys] },
  });
  if (!isCurrentSession(session)) return 'abort';
  if (result.ok) return 'created';
  if (!isOutcomeUnknown(result.error)) return fail(result.error);
  setIsFirstInvestmentUnanswered(true);
  const now = await readFirstInvestment(pieId);
  if (!isCurrentSession(session)) return 'abort';
  return 'isInvested' in now && now.isInvested ? 'created' : fail(result.error);
}
