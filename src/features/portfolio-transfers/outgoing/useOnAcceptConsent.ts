import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { createSilentError, isOutcomeUnknown } from '@/core/api/endpointErrors';
import { closePfdDocument } from '@/core/documents/pdfPreviewScreen';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import { useOneAtATime } from '@/core/util/hooks';
import { err } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { delay } from '@/core/util/time';
import { useGetShareLendingStatus, useSetShareLendingStatus } from '@/features/share-lending/shareLendingEndpoints';
import { getIsTradingTypeEligibleForShareLending, setShareLendingStatus } from '@/features/share-lending/shareLendingStatus';
import { getConsentStanding, sendSigned } from '../signature/sendSigned';
import { useAcceptPortfolioTransferConsent } from '../transferEndpoints';
import type { PortfolioTransferDirection } from '../transferRecords';
import { portfolioTransferSubmittedScreen } from '../transferScreens';
import type { OutgoingTransferParams } from './outgoingTransferScreens';

/** Shares that are lent can't leave. */
async function endShareLending() {
  if (!getIsTradingTypeEligibleForShareLending()) return undefined;
  const stamp = getSessionStamp();
  const current = await useGetShareLendingStatus.execute({});
  if (!current.ok) return current;
  if (current.data?.status !== 'ACCEPTED') return undefined;
  const status = 'REJECTED';
  const change = await useSetShareLendingStatus.execute({ body: { status } });
  if (!change.ok) {
    if (isOutcomeUnknown(change.error)) useGetShareLendingStatus.invalidate({});
    return change;
  }
  // It was another account's, and so is the transfer.
  if (!isCurrentSession(stamp)) return err(createSilentError('cancelled'));
  setShareLendingStatus(status);
  AmplitudeLogger.logEvent('share-lending-status-changed', { status, sourceUI: 'outgoing-portfolio-transfer' });
  return undefined;
}

type OpenSubmitted = typeof portfolioTransferSubmittedScreen.open;

/** Bound to the flow: the passcode may cover it by the time that the answer comes. */
export const useOpenSubmitted = (): OpenSubmitted => useBoundScreenOpener(portfolioTransferSubmittedScreen.open);

/** Takes the customer from their signature to the end of the flow. */
export async function showSubmitted(open: OpenSubmitted): Promise<void> {
  // Where the form lay over the flow, that goes first.
  closePfdDocument();
  await delay(300);
  await open({}, { behaviour: 'replace-all' });
}

type Consent = OutgoingTransferParams & { direction: PortfolioTransferDirection; openSubmitted: OpenSubmitted };

export const useOnAcceptConsent = ({ transferId, sourceUI, direction, openSubmitted }: Consent) =>
  useOneAtATime(async (signatureDataUrl: string) => {
    const isSent = await sendSigned({
      getStanding: getConsentStanding(transferId),
      send: async () =>
        (direction === 'OUT' ? await endShareLending() : undefined) ??
        useAcceptPortfolioTransferConsent.execute({ path: { id: transferId }, body: { signatureDataUrl } }),
    });
    if (!isSent) return;
    await showSubmitted(openSubmitted);
    if (direction === 'OUT') AmplitudeLogger.logEvent('outgoing-portfolio-transfer-flow-confirmed', { id: transferId, sourceUI });
  });
