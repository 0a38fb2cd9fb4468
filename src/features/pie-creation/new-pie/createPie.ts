import { hashKey } from '@tanstack/query-core';
import { translate } from '@/core/l10n/translate';
import type { PieId } from '@/core/schemas/pies';
import { showAlert } from '@/core/ui/components/alerts';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { getSessionStamp, isCurrentCustomer, isCurrentSession } from '@/core/util/session';
import { confirmPieActionConsents } from '@/features/pies/confirmPieActionConsents';
import { useGetInstitutionalPie } from '@/features/pies/institutionalPieEndpoints';
import { useDeletePie, readPieInTime, usePersonalisePie, useUpdatePieSlices } from '@/features/pies/pieEndpoints';
import { calculatePieTotalValue } from '@/features/pies/pieFacts';
import { useExecutePieInvest } from '@/features/pies/pieOrderEndpoints';
import type { CreatePieRequestPayload } from '@/features/pies/piePlanSchemas';
import { calculateProjectedValue } from '@/features/pies/pieProjection';
import type { PieBuy } from '@/features/pies/pieSchemas';
import { getArePieSlicesDifferent } from '@/features/pies/pieSlices';
import { pieActions, sendPieAction } from '@/features/pies/sendPieAction';
import { getAccountCurrencyCode, getAccountType } from '@/store/customer/customer';
import { useCopyInstitutionalPie, useCreateCustomPie } from '../createPieEndpoints';
import { CreatePieStateManagerActions, getCreatePieFlowNumber, getCreatePieStateManagerValue } from '../createPieState';
import { getCreatePieValue } from './createPieStore';
import { newPies } from './newPies';

const { setCreatedPie } = CreatePieStateManagerActions;

/** "error" leaves the customer where they are, with all choices kept: they know why. After "abort" there is nothing to go on with. */
export type CreatePieOutcome = 'created' | 'error' | 'abort';
type MadePie = PieId | 'error' | 'abort';
/** Asks what must be asked before it is sent. */
type Confirm = (isWanted: () => boolean) => Promise<boolean> | boolean;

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

/** As it is confirmed: what is chosen later isn't in it. */
function getConfirmedPie() {
  const plan = getPlanFields();
  const original = getCreatePieValue('socialPie');
  const readyMadeId = original ? undefined : getCreatePieValue('institutionalPieGroup')?.selectedPieId;
  const slices = getCreatePieValue('slices') ?? [];
  const body: CreatePieRequestPayload = {
    name: getCreatePieValue('name')?.trim() ?? '',
    icon: getCreatePieValue('icon'),
    instrumentShares: Object.fromEntries(slices.map(({ ticker, expectedShare }) => [ticker, expectedShare])),
    ...plan,
  };
  // No edit changes a plan's first deposit, nor which pie this one is a copy of.
  return { body, original, readyMadeId, terms: hashKey([plan, original?.id, readyMadeId]) };
}
type ConfirmedPie = ReturnType<typeof getConfirmedPie>;

/** Same account, same page. */
function followPage(isHere: () => boolean): () => boolean {
  const session = getSessionStamp();
  return () => isCurrentSession(session) && isHere();
}

/** Makes the pie that the customer has put together, or has the one that an earlier try made follow what they have chosen since. */
export async function createPie(isHere: () => boolean): Promise<CreatePieOutcome> {
  const pieId = await make(getConfirmedPie(), followPage(isHere), () => true);
  return typeof pieId === 'number' ? 'created' : pieId;
}

async function make(pie: ConfirmedPie, isHere: () => boolean, confirm: Confirm): Promise<MadePie> {
  const createdId = getCreatePieStateManagerValue('createdPieId');
  if (createdId !== undefined) {
    // Nothing changes in it while money is on its way there.
    const isFree = await pieActions.isFree({ pieId: createdId, type: 'INVEST' }, isHere);
    return isFree && (await confirm(isHere)) ? updateCreatedPie(createdId, pie, isHere) : 'error';
  }
  const { body, original, readyMadeId, terms } = pie;
  const making = { flow: getCreatePieFlowNumber(), terms };
  const newPie = { name: body.name, making, original: original && { id: original.id, lastUpdated: original.lastUpdated } };
  const madeId = await newPies.attempt(newPie, isHere, async ({ isWanted, send }): Promise<MadePie> => {
    if (!(await confirm(isWanted))) return 'error';
    const readyMade =
      readyMadeId === undefined ? undefined : await useGetInstitutionalPie.execute({ path: { pieId: readyMadeId }, query: {} });
    if (readyMade?.ok === false) return isWanted() ? fail(readyMade.error) : 'error';
    const result = await send(() => {
      if (!readyMade) return useCreateCustomPie.execute({ body });
      const { id: institutionalPieId, version: institutionalPieVersion } = readyMade.data;
      const currencyCode = getAccountCurrencyCode() ?? '';
      return useCopyInstitutionalPie.execute({ body: { ...body, institutionalPieId, institutionalPieVersion, currencyCode } });
    });
    if (result?.ok) return result.data.id;
    return result ? fail(result.error) : 'error';
  });
  return madeId ?? 'error';
}

async function updateCreatedPie(pieId: PieId, confirmed: ConfirmedPie, isWanted: () => boolean): Promise<MadePie> {
  const path = { pieId };
  const pie = await readPieInTime(pieId);
  if (!isWanted()) return 'error';
  if (!pie.ok) {
    // Deleted elsewhere: the next try makes another.
    if (pie.error.type === 'PieNotFound') setCreatedPie(undefined);
    return fail(pie.error);
  }
  if (pie.data.action || calculatePieTotalValue(pie.data) > 0) {
    const { name: pieName } = pie.data.settings;
    showAlert({ title: translate('create-pie.paid-before.title'), message: translate('create-pie.paid-before.message', { pieName }) });
    return 'abort';
  }
  if (confirmed.terms !== getCreatePieStateManagerValue('createdTerms')) {
    // It is empty, or the service keeps it.
    const deleted = await useDeletePie.execute({ path });
    if (!isWanted()) return 'error';
    if (!deleted.ok) return fail(deleted.error);
    setCreatedPie(undefined);
    return make(confirmed, isWanted, () => true);
  }
  const { name, icon, instrumentShares } = confirmed.body;
  const named = await usePersonalisePie.execute({ path, body: { name, icon } });
  if (!isWanted()) return 'error';
  if (!named.ok) return fail(named.error);
  const toComparable = (shares: readonly (readonly [string, number])[]) => shares.map(([ticker, percent]) => ({ ticker, percent }));
  const current = pie.data.instruments.map(({ ticker, expectedShare }) => [ticker, expectedShare] as const);
  if (!getArePieSlicesDifferent(toComparable(current), toComparable(Object.entries(instrumentShares)))) return pieId;
  const updated = await useUpdatePieSlices.execute({ path, body: { instrumentShares } });
  if (!isWanted()) return 'error';
  return updated.ok ? pieId : fail(updated.error);
}

/** Makes the pie, then invests in it. When only the second part fails, another try only invests. */
export async function createManualInvestPie(amount: number, buys: readonly PieBuy[], isHere: () => boolean): Promise<CreatePieOutcome> {
  // By the time that the pie is there, the last press may have been another: one that has answered a question.
  if (refuseUnreadPress()) return 'error';
  const session = getSessionStamp();
  const isStillHere = followPage(isHere);
  const pie = getConfirmedPie();
  const tickers = buys.map(({ ticker }) => ticker);
  const pieId = await make(pie, isStillHere, (isWanted) => confirmPieActionConsents({ tickers, actionType: 'invest', isWanted }));
  if (typeof pieId !== 'number') return pieId;
  let isSent = false;
  const invest = () => {
    isSent = true;
    return useExecutePieInvest.execute({ path: { pieId }, query: { distributionType: 'BY_TARGETS' }, body: { amount, orders: [...buys] } });
  };
  const invested = await sendPieAction({ pieId, type: 'INVEST', amount }, isStillHere, invest, undefined, true);
  if (invested?.ok) return 'created';
  invested?.error.handle();
  // Who has left in between may count on more than an empty pie.
  if (!isSent && !isStillHere() && isCurrentCustomer(session))
    showAlert({ title: translate('create-pie.sent', { pieName: pie.body.name }), message: translate('payments.sent.done') });
  return 'error';
}
