import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { EndpointError, ErrorDescriptors } from '@/core/api/endpointTypes';
import { translate } from '@/core/l10n/translate';
import type { PieAction, PieId } from '@/core/schemas/pies';
import { showAlert } from '@/core/ui/components/alerts';
import type { Result } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { fetchPie } from './fetchPies';
import { getPieActionId, getPieName } from './pieStore';

/** How often, and after how long each time, an action without an answer is looked for. */
const LOOKS = 3;
const LOOK_DELAY = 2 * Time.SECOND;

/**
 * Sends what changes a pie's holdings, once. Says whether the service has it. A refusal is explained; without an answer the pie
 * itself tells what became of it.
 */
export async function sendPieAction(
  pieId: PieId,
  execute: () => Promise<Result<PieAction, EndpointError<ErrorDescriptors>>>,
): Promise<boolean> {
  const session = getSessionStamp();
  const actionBefore = getPieActionId(pieId);
  const result = await execute();
  if (result.ok) return true;
  if (!isOutcomeUnknown(result.error)) {
    result.error.handle();
    return false;
  }
  for (let look = 0; look < LOOKS; look += 1) {
    await delay(LOOK_DELAY);
    if (!isCurrentSession(session)) return false;
    const pie = await fetchPie(pieId, true);
    if (pie.ok && getPieActionId(pieId) !== actionBefore) return true;
  }
  if (isCurrentSession(session)) {
    showAlert({
      title: translate('pies.unanswered.title'),
      message: translate('pies.unanswered.message', { pieName: getPieName(pieId) ?? '' }),
    });
  }
  return false;
}
