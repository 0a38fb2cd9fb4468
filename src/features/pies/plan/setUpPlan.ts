import { getExceptionName, isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { PieId } from '@/core/schemas/pies';
import { createLimit } from '@/core/util/createLimit';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { fetchPie } from '../fetchPies';
import { NotModifiedPieAutoInvestErrorCode, useSetUpPieAutoInvest, useUpdatePieAutoInvest } from '../piePlanEndpoints';
import type { SetUpPieAutoInvestPayload } from '../piePlanSchemas';
import { getPieRecurringPayment } from '../pieStore';

/** Of those nobody knows whether they have got a plan. */
const inDoubt = new Set<PieId>();
/** Who goes back while it is sent, and confirms once more, changes the plan that has come of it. */
const oneAtATime = createLimit(1);

/**
 * Gives a pie its plan, and only one, however often it is asked to: where no answer came, the pie itself says whether it has one.
 * That one follows what was chosen since. Says whether it has.
 */
export async function setUpPlan(pieId: PieId, body: SetUpPieAutoInvestPayload): Promise<boolean> {
  const session = getSessionStamp();
  return oneAtATime(async () => isCurrentSession(session) && setUp(pieId, body));
}

async function setUp(pieId: PieId, body: SetUpPieAutoInvestPayload): Promise<boolean> {
  if (inDoubt.has(pieId)) {
    const pie = await fetchPie(pieId, true);
    if (!pie.ok) return fail(pie.error);
    inDoubt.delete(pieId);
  }
  if (getPieRecurringPayment(pieId)) return updatePlan(pieId, body);
  const result = await useSetUpPieAutoInvest.execute({ path: { pieId }, body });
  if (result.ok) return true;
  if (!isOutcomeUnknown(result.error)) return fail(result.error);
  inDoubt.add(pieId);
  await fetchPie(pieId, true);
  return getPieRecurringPayment(pieId) !== undefined || fail(result.error);
}

async function updatePlan(pieId: PieId, { endDate, autoInvestDistributionType, recurringPayment }: SetUpPieAutoInvestPayload) {
  const body = { endDate, autoInvestDistributionType, recurringPayment };
  const result = await useUpdatePieAutoInvest.execute({ path: { pieId }, body });
  if (result.ok || getExceptionName(result.error.info) === NotModifiedPieAutoInvestErrorCode) return true;
  if (isOutcomeUnknown(result.error)) inDoubt.add(pieId);
  return fail(result.error);
}

function fail(error: { handle: () => void }): false {
  error.handle();
  return false;
}
