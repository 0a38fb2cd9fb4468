import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { EndpointError, ErrorDescriptors } from '@/core/api/endpointTypes';
import { translate } from '@/core/l10n/translate';
import type { PieAction, PieId } from '@/core/schemas/pies';
import { showAlert } from '@/core/ui/components/alerts';
import type { Result } from '@/core/util/result';
import { getSessionStamp, isCurrentCustomer, isCurrentSession } from '@/core/util/session';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { getAccountTradingType } from '@/store/customer/customer';
import { fetchPie } from './fetchPies';
import { lookUntilDone } from './lookUntilDone';
import { getPieActionInProgressText } from './pieActions';
import { getIsPieActionInProgress, getPieActionId, getPieActionType, getPieName } from './pieStore';

/** A refusal has been explained. After "unknown" it may have been done after all: nobody sends the same again by itself. */
export type PieActionOutcome = 'sent' | 'refused' | 'unknown';

type Type = 'INVEST' | 'WITHDRAW' | 'REBALANCE';
type Execute = () => Promise<Result<PieAction, EndpointError<ErrorDescriptors>>>;

/** Also of a review that was left since. */
const underWay = new Map<PieId, Type>();

/**
 * Sends what changes a pie's holdings, once, and nothing while the pie is busy: on a slow way it would arrive after that, made for what
 * the pie held before. Without an answer the pie itself tells what became of it.
 */
export async function sendPieAction(pieId: PieId, type: Type, execute: Execute): Promise<PieActionOutcome> {
  if (underWay.has(pieId) || getIsPieActionInProgress(pieId)) {
    showAlert(getPieActionInProgressText(underWay.get(pieId) ?? getPieActionType(pieId)));
    return 'refused';
  }
  underWay.set(pieId, type);
  try {
    const outcome = await send(pieId, type, execute);
    if (outcome !== 'refused') noteMovedMoney();
    return outcome;
  } finally {
    underWay.delete(pieId);
  }
}

async function send(pieId: PieId, type: Type, execute: Execute): Promise<PieActionOutcome> {
  const session = getSessionStamp();
  const actionBefore = getPieActionId(pieId);
  const tellElsewhere = createTellerElsewhere(pieId);
  const result = await execute();
  if (result.ok) return 'sent';
  const isUnknown = isOutcomeUnknown(result.error);
  if (!isCurrentSession(session)) return tellElsewhere(isUnknown ? 'unknown' : 'refused');
  if (!isUnknown) {
    result.error.handle();
    return 'refused';
  }
  const isDone = await lookUntilDone(async () => {
    const pie = await fetchPie(pieId, true);
    // A plan's payment may have begun meanwhile, and an older action may have gone.
    return pie.ok && getPieActionId(pieId) !== actionBefore && getPieActionType(pieId) === type;
  });
  if (isDone) return 'sent';
  if (!isCurrentSession(session)) return tellElsewhere('unknown');
  tellThatOutcomeIsUnknown(pieId);
  return 'unknown';
}

/**
 * Made before something is sent, it tells its customer in another account what didn't arrive. What else would help, a deposit for one,
 * would be for the account that they are in now.
 */
export function createTellerElsewhere(pieId: PieId) {
  const session = getSessionStamp();
  const names = { pieName: getPieName(pieId) ?? '', account: translate(`Account.${getAccountTradingType()}`) ?? '' };
  return <State extends 'refused' | 'unknown' | 'shares-refused' | 'shares-unknown'>(state: State): State => {
    if (isCurrentCustomer(session))
      showAlert({ title: translate(`pies.elsewhere.${state}.title`), message: translate(`pies.elsewhere.${state}.message`, names) });
    return state;
  };
}

/** Whoever repeats it does so knowingly. */
export const tellThatOutcomeIsUnknown = (pieId: PieId): void =>
  showAlert({
    title: translate('pies.unanswered.title'),
    message: translate('pies.unanswered.message', { pieName: getPieName(pieId) ?? '' }),
  });
