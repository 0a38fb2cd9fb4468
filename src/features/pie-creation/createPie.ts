import { hashKey } from '@tanstack/react-query';
import { translate } from '@/core/l10n/translate';
import type { PieId } from '@/core/schemas/pies';
import { showAlert } from '@/core/ui/components/alerts';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { useGetInstitutionalPie } from '@/features/pies/institutionalPieEndpoints';
import { useDeletePie, useGetPieEndpoint, usePersonalisePie, useUpdatePieSlices } from '@/features/pies/pieEndpoints';
import { calculatePieTotalValue } from '@/features/pies/pieFacts';
import { useExecutePieInvest } from '@/features/pies/pieOrderEndpoints';
import type { CreatePieRequestPayload } from '@/features/pies/piePlanSchemas';
import { calculateProjectedValue } from '@/features/pies/pieProjection';
import type { PieBuy } from '@/features/pies/pieSchemas';
import { getArePieSlicesDifferent } from '@/features/pies/pieSlices';
import { sendPieAction } from '@/features/pies/sendPieAction';
import { getAccountCurrencyCode, getAccountType } from '@/store/customer/customer';
import { useCopyInstitutionalPie, useCreateCustomPie } from './createPieEndpoints';
import { CreatePieStateManagerActions, getCreatePieFlowNumber, getCreatePieStateManagerValue } from './createPieState';
import { getCreatePieValue } from './createPieStore';
import { type MadePie, makePieOnce } from './makePieOnce';
import { noteSocialPieCopy } from './startCopyingSocialPie';

const { setCreatedPieId, setUnansweredPie, setSentTerms } = CreatePieStateManagerActions;

/** "error" leaves the customer where they are, with all choices kept; after "abort" there is nothing to go on with. */
export type CreatePieOutcome = 'created' | 'error' | 'abort';

const fail = (error: { handle: () => void }): 'error' => {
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

const getTargets = () =>
  Object.fromEntries((getCreatePieValue('slices') ?? []).map(({ ticker, expectedShare }) => [ticker, expectedShare]));

/** No edit changes a plan's first deposit, nor which pie this one is a copy of. */
const getTerms = (): string =>
  hashKey([getPlanFields(), getCreatePieValue('socialPie')?.id, getCreatePieValue('institutionalPieGroup')?.selectedPieId]);

async function send() {
  setSentTerms(getTerms());
  const body: CreatePieRequestPayload = {
    name: getCreatePieValue('name')?.trim() ?? '',
    icon: getCreatePieValue('icon'),
    instrumentShares: getTargets(),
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

let lastTurn: Promise<unknown> = Promise.resolve();

/** A review may be left while its pie is being made and paid. The next one waits for the end of that, and sees then what there is. */
function inTurn(work: () => Promise<CreatePieOutcome>): Promise<CreatePieOutcome> {
  const [session, flow] = [getSessionStamp(), getCreatePieFlowNumber()];
  const turn = lastTurn.then(() => (isCurrentSession(session) && flow === getCreatePieFlowNumber() ? work() : 'abort'));
  lastTurn = turn.catch(() => undefined);
  return turn;
}

/** Makes the pie that the customer has put together, or has the one that an earlier try made follow what they have chosen since. */
export const createPie = (): Promise<CreatePieOutcome> =>
  inTurn(async () => {
    const flow = getCreatePieFlowNumber();
    const pieId = await make();
    if (typeof pieId !== 'number') return pieId;
    return flow === getCreatePieFlowNumber() ? 'created' : 'abort';
  });

async function make(): Promise<MadePie> {
  const earlierId = getCreatePieStateManagerValue('createdPieId');
  if (earlierId !== undefined) return updateCreatedPie(earlierId);
  const flow = getCreatePieFlowNumber();
  const unanswered = getCreatePieStateManagerValue('unansweredPie');
  const original = getCreatePieValue('socialPie');
  // Another pie may be in the making by then.
  const isSameFlow = () => flow === getCreatePieFlowNumber();
  const pieId = await makePieOnce({
    name: getCreatePieValue('name') ?? '',
    send,
    unanswered,
    setUnanswered: (request) => isSameFlow() && setUnansweredPie(request),
  });
  if (typeof pieId !== 'number') return pieId;
  if (original) noteSocialPieCopy(original.id, pieId, original.lastUpdated);
  if (!isSameFlow()) return pieId;
  setCreatedPieId(pieId);
  setUnansweredPie(undefined);
  return unanswered ? updateCreatedPie(pieId) : pieId;
}

async function updateCreatedPie(pieId: PieId): Promise<MadePie> {
  const session = getSessionStamp();
  const path = { pieId };
  const pie = await useGetPieEndpoint.execute({ path });
  if (!isCurrentSession(session)) return 'abort';
  if (!pie.ok) {
    // Deleted elsewhere: the next try makes another.
    if (pie.error.type === 'PieNotFound') setCreatedPieId(undefined);
    return fail(pie.error);
  }
  if (pie.data.action || calculatePieTotalValue(pie.data) > 0) {
    const { name: pieName } = pie.data.settings;
    showAlert({ title: translate('create-pie.paid-before.title'), message: translate('create-pie.paid-before.message', { pieName }) });
    return 'abort';
  }
  if (getTerms() !== getCreatePieStateManagerValue('sentTerms')) {
    // It is empty, or the service keeps it.
    const deleted = await useDeletePie.execute({ path });
    if (!isCurrentSession(session)) return 'abort';
    if (!deleted.ok) return fail(deleted.error);
    setCreatedPieId(undefined);
    return make();
  }
  const named = await usePersonalisePie.execute({ path, body: { name: getCreatePieValue('name'), icon: getCreatePieValue('icon') } });
  if (!isCurrentSession(session)) return 'abort';
  if (!named.ok) return fail(named.error);
  const instrumentShares = getTargets();
  const toComparable = (shares: readonly (readonly [string, number])[]) => shares.map(([ticker, percent]) => ({ ticker, percent }));
  const current = pie.data.instruments.map(({ ticker, expectedShare }) => [ticker, expectedShare] as const);
  if (!getArePieSlicesDifferent(toComparable(current), toComparable(Object.entries(instrumentShares)))) return pieId;
  const updated = await useUpdatePieSlices.execute({ path, body: { instrumentShares } });
  if (!isCurrentSession(session)) return 'abort';
  return updated.ok ? pieId : fail(updated.error);
}

/** Makes the pie and invests in it once. When only the second part fails, another try only invests. */
export const createManualInvestPie = (amount: number, buys: readonly PieBuy[]): Promise<CreatePieOutcome> =>
  inTurn(() => makeAndInvest(amount, buys));

async function makeAndInvest(amount: number, buys: readonly PieBuy[]): Promise<CreatePieOutcome> {
  const session = getSessionStamp();
  const pieId = await make();
  if (typeof pieId !== 'number') return pieId;
  const invested = await sendPieAction(
    { pieId, type: 'INVEST', amount },
    () => true,
    () => useExecutePieInvest.execute({ path: { pieId }, query: { distributionType: 'BY_TARGETS' }, body: { amount, orders: [...buys] } }),
  );
  if (!isCurrentSession(session)) return 'abort';
  if (invested?.ok) return 'created';
  invested?.error.handle();
  return 'error';
}
