import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { EndpointError } from '@/core/api/endpointTypes';
import { getGlobalLoader, withLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { type Result, ok } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getIsPortfolioTransferSettled } from '../details/openTransfer';
import { setEarlierIds, useIncomingPortfolioTransferFlowStore } from '../incomingTransferFlow';
import { useGetPortfolioTransfers } from '../transferEndpoints';
import type { PortfolioTransfer } from '../transferRecords';

/** "open": it can be sent; "ended": nobody waits for it any more; "unclear": only the service knows. */
type Standing = 'open' | 'arrived' | 'ended' | 'unclear';

type Paper = {
  send: () => Promise<Result<unknown, EndpointError>>;
  /** What the list says of an earlier try. */
  getStanding: (transfers: readonly PortfolioTransfer[]) => Standing;
};

const readTransfers = () => useGetPortfolioTransfers.execute({}, { staleAfterMs: 0 });
const explain = (reason: 'ended' | 'unknown'): void =>
  showAlert({
    title: translate(`portfolio-transfer.error.${reason}.title`),
    message: translate(`portfolio-transfer.error.${reason}.message`),
  });

async function sendOnce({ send, getStanding }: Paper): Promise<boolean> {
  const stamp = getSessionStamp();
  const before = await readTransfers();
  // Also when the account has changed meanwhile: what was signed for one is sent for no other.
  if (!before.ok) {
    before.error.handle();
    return false;
  }
  const standing = getStanding(before.data);
  if (standing === 'ended') explain('ended');
  if (standing === 'arrived' || standing === 'ended') return standing === 'arrived';

  const result = await send();
  if (!isCurrentSession(stamp)) return false;
  if (result.ok) return true;
  if (!isOutcomeUnknown(result.error)) {
    result.error.handle();
    return false;
  }
  const after = await readTransfers();
  if (!isCurrentSession(stamp)) return false;
  const outcome = after.ok ? getStanding(after.data) : 'unclear';
  // What isn't there yet may still arrive.
  if (outcome !== 'arrived') explain(outcome === 'ended' ? 'ended' : 'unknown');
  return outcome === 'arrived';
}

/**
 * Sends what the customer has signed, once: before it goes, and after an answer that got lost, the list says whether it is there already.
 * Answers whether it is; what went wrong has been told.
 */
export const sendSigned = (paper: Paper): Promise<boolean> => withLoader(getGlobalLoader('with-mask'), () => sendOnce(paper));

/** For a consent, which takes the transfer on from where it waits. */
export const getConsentStanding =
  (transferId: number): Paper['getStanding'] =>
  (transfers) => {
    const status = transfers.find(({ id }) => id === transferId)?.status;
    if (status === 'PENDING_CONSENT') return 'open';
    // A stage that only newer versions know is no proof of a signature.
    if (status === 'UNKNOWN') return 'unclear';
    return !status || status === 'CANCELLED' || status === 'REJECTED' ? 'ended' : 'arrived';
  };

/** For a new transfer, which is there once the list holds one from its broker that it didn't hold before the first try. */
export const getSubmissionStanding: Paper['getStanding'] = (transfers) => {
  const { selectedBroker, earlierIds } = useIncomingPortfolioTransferFlowStore.getState();
  if (!earlierIds) setEarlierIds(transfers.map(({ id }) => id));
  const isThere = transfers.some(
    ({ id, direction, externalBroker }) =>
      direction === 'IN' && externalBroker.id === selectedBroker?.id && earlierIds && !earlierIds.includes(id),
  );
  return isThere ? 'arrived' : 'open';
};

/** The one from the same broker that is under way before this one is first sent: another device may have sent the same. */
export async function findSimilarTransfer(): Promise<Result<PortfolioTransfer | undefined, EndpointError>> {
  const { selectedBroker, earlierIds } = useIncomingPortfolioTransferFlowStore.getState();
  if (earlierIds) return ok(undefined);
  const transfers = await withLoader(getGlobalLoader('with-mask'), readTransfers);
  if (!transfers.ok) return transfers;
  return ok(
    transfers.data.find(
      (transfer) =>
        transfer.direction === 'IN' && transfer.externalBroker.id === selectedBroker?.id && !getIsPortfolioTransferSettled(transfer),
    ),
  );
}

/** What has become of a transfer that was sent already, before its form is drawn up again. Nothing when that can't be found out now. */
export async function getEarlierSubmissionStanding(): Promise<Standing | undefined> {
  if (!useIncomingPortfolioTransferFlowStore.getState().earlierIds) return 'open';
  const transfers = await withLoader(getGlobalLoader('with-mask'), readTransfers);
  if (transfers.ok) return getSubmissionStanding(transfers.data);
  transfers.error.handle();
  return undefined;
}
