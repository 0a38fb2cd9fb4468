import { getExceptionName, isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { PieId, PieSettings } from '@/core/schemas/pies';
import { createLimit } from '@/core/util/createLimit';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { fetchPie } from '../fetchPies';
import type { EditedPiePlan } from '../PieInvestmentPlanEditor';
import { NotModifiedPieAutoInvestErrorCode, useSetUpPieAutoInvest, useUpdatePieAutoInvest } from '../piePlanEndpoints';
import type { SetUpPieAutoInvestPayload } from '../piePlanSchemas';
import { getPie, getPieRecurringPayment } from '../pieStore';
import { checkPlanIsAsShown } from './planAsShown';

/** Who goes back while it is sent, and confirms once more, changes the plan that has come of it. */
const oneAtATime = createLimit(1);

/**
 * Gives a pie its plan, and only one: a second would take the place of the first, and ask for its first deposit again. An earlier
 * request or another device may have set it up: that one follows what was chosen since. Says whether it has.
 */
export async function setUpPlan(pieId: PieId, body: SetUpPieAutoInvestPayload): Promise<boolean> {
  const session = getSessionStamp();
  return oneAtATime(async () => isCurrentSession(session) && setUp(pieId, body));
}

/** All but the first deposit can still be changed once a pie has its plan. */
export const withFirstDepositOf = ({ recurringPayment, initialInvestment = 0 }: PieSettings, plan: EditedPiePlan): EditedPiePlan =>
  recurringPayment ? { ...plan, initialInvestmentAmount: initialInvestment } : plan;

async function setUp(pieId: PieId, body: SetUpPieAutoInvestPayload): Promise<boolean> {
  const pie = await fetchPie(pieId, true);
  if (!pie.ok) return fail(pie.error);
  const present = getPieRecurringPayment(pieId);
  // It runs already: what was chosen here was for a pie without a plan.
  if (present?.paymentMethodId) {
    checkPlanIsAsShown(pieId, body);
    return true;
  }
  // Nothing changes its first deposit any more: nobody goes on to pay another one than they have confirmed.
  if (present) {
    const { initialInvestment } = body;
    return checkPlanIsAsShown(pieId, { ...getPie(pieId)?.settings, initialInvestment }) && updatePlan(pieId, body);
  }
  const result = await useSetUpPieAutoInvest.execute({ path: { pieId }, body });
  if (result.ok) return true;
  if (!isOutcomeUnknown(result.error)) return fail(result.error);
  await fetchPie(pieId, true);
  return getPieRecurringPayment(pieId) !== undefined || fail(result.error);
}

async function updatePlan(pieId: PieId, { endDate, autoInvestDistributionType, recurringPayment }: SetUpPieAutoInvestPayload) {
  const body = { endDate, autoInvestDistributionType, recurringPayment };
  const result = await useUpdatePieAutoInvest.execute({ path: { pieId }, body });
  if (result.ok || getExceptionName(result.error.info) === NotModifiedPieAutoInvestErrorCode) return true;
  return fail(result.error);
}

function fail(error: { handle: () => void }): false {
  error.handle();
  return false;
}
