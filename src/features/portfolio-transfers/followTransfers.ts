import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { fetchFeaturesEdge, getFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import { waitUntilCustomerIsFree } from '@/core/layout/customerIsFree';
import { getOpenScreens } from '@/core/layout/places';
import { uniq } from '@/core/util/collections';
import { type GetElapsed, startTiming } from '@/core/util/elapsed';
import { type SessionStamp, getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getCanDeposit } from '@/features/payments/canDeposit';
import { getCustomerState } from '@/store/customer/customer';
import { getTimeSincePresented, openPortfolioTransferOnSchedule } from './details/openTransfer';
import { getMovedShare } from './details/transferSteps';
import { useAcknowledgePortfolioTransfer, useGetPortfolioTransfers } from './transferEndpoints';
import type { PortfolioTransfer } from './transferRecords';
import { getIsAllowedToMakePortfolioTransfers } from './transferRules';
import { portfolioTransferCompletedScreen } from './transferScreens';

const sourceUI = 'login-prompt';

const isToBeTold = ({ status, direction, acknowledged }: PortfolioTransfer) =>
  status === 'COMPLETED' && direction === 'IN' && !acknowledged;
const isToBeSigned = ({ status }: PortfolioTransfer) => status === 'PENDING_CONSENT';

let waiting: SessionStamp | undefined;

/** Looks again once they are free for it: they may have signed in the list of transfers meanwhile, or decided not to. */
async function askForSignatures(stamp: SessionStamp, getElapsed: GetElapsed): Promise<void> {
  // A renewed session mustn't ask once more behind the first time.
  if (waiting === stamp) return;
  waiting = stamp;
  const onDisplay = getOpenScreens().map(({ params }) => params.transferId);
  const isFree = await waitUntilCustomerIsFree(stamp);
  if (waiting === stamp) waiting = undefined;
  if (!isFree) return;
  const isSeen = ({ id }: PortfolioTransfer) => onDisplay.includes(id) || getTimeSincePresented(id) < getElapsed();
  const toBeSigned = (useGetPortfolioTransfers.getData({}) ?? []).filter((transfer) => isToBeSigned(transfer) && !isSeen(transfer));
  await Promise.all(toBeSigned.map((transfer) => openPortfolioTransferOnSchedule(transfer, sourceUI)));
}

/** After a log-in, and again after a long absence, when all answers are stale: what waits for the customer, and what has arrived. */
export async function fetchPortfolioTransfers(): Promise<void> {
  const stamp = getSessionStamp();
  const getElapsed = startTiming();
  await fetchFeaturesEdge();
  const isAllowed = getIsAllowedToMakePortfolioTransfers(getCustomerState(), getFeaturesEdgeFlag('portfolioTransfersEnabled'));
  if (!isAllowed || !(await getCanDeposit())) return;
  const transfers = await useGetPortfolioTransfers.execute({});
  if (!transfers.ok || !isCurrentSession(stamp)) return;
  if (transfers.data.some(isToBeSigned)) await askForSignatures(stamp, getElapsed);
  // Marked as told only when nothing else comes first: who leaves before that hears of it next time.
  if (!transfers.data.some(isToBeTold) || !(await waitUntilCustomerIsFree(stamp, { afterAllThatWaits: true }))) return;
  const arrived = (useGetPortfolioTransfers.getData({}) ?? []).filter(isToBeTold);
  await acknowledgePortfolioTransfersAndOpenCompletionScreen(arrived, sourceUI);
}

/** Tells once of all that have arrived. One that can't be marked as told is told of next time; where no answer came, it may have been marked. */
export async function acknowledgePortfolioTransfersAndOpenCompletionScreen(
  transfers: readonly PortfolioTransfer[],
  source: string,
): Promise<void> {
  const stamp = getSessionStamp();
  // oxlint-disable-next-line house/answers-keep-press -- who has been told isn't told again
  const results = await Promise.all(transfers.map(({ id }) => useAcknowledgePortfolioTransfer.execute({ path: { id } })));
  const acknowledged = transfers.filter((_transfer, index) => {
    const result = results[index]!;
    return result.ok || isOutcomeUnknown(result.error);
  });
  if (acknowledged.length === 0 || !isCurrentSession(stamp)) return;
  const inPart = acknowledged.filter((transfer) => getMovedShare(transfer) === 'part');
  const ofStocks = acknowledged.filter(({ type }) => type === 'STOCKS' || type === 'STOCKS & CASH');
  await portfolioTransferCompletedScreen.open(
    {
      isStocksTransfer: ofStocks.length > 0,
      isInPart: inPart.length > 0,
      brokers: uniq((inPart.length > 0 ? inPart : acknowledged).map(({ externalBroker }) => externalBroker.prettyName)),
      transferIds: ofStocks.map(({ id }) => id),
      sourceUI: source,
    },
    { strategy: 'modal', modalLayerPriority: { schedule: 'when-free', id: 'portfolio-transfer-completed' } },
  );
}
