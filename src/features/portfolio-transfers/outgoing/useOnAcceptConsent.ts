import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { closePfdDocument } from '@/core/documents/pdfPreviewScreen';
import { useOneAtATime } from '@/core/util/hooks';
import { delay } from '@/core/util/time';
import { useGetShareLendingStatus, useSetShareLendingStatus } from '@/features/share-lending/shareLendingEndpoints';
import { getIsTradingTypeEligibleForShareLending, setShareLendingStatus } from '@/features/share-lending/shareLendingStatus';
import type { OutgoingTransferParams } from '../outgoingTransferScreens';
import { getConsentStanding, sendSigned } from '../sendSigned';
import { useAcceptPortfolioTransferConsent } from '../transferEndpoints';
import { portfolioTransferSubmittedScreen } from '../transferScreens';

/** Shares that are lent can't leave. */
async function endShareLending() {
  if (!getIsTradingTypeEligibleForShareLending()) return undefined;
  const current = await useGetShareLendingStatus.execute({});
  if (!current.ok) return current;
  if (current.data?.status !== 'ACCEPTED') return undefined;
  const status = 'REJECTED';
  const change = await useSetShareLendingStatus.execute({ body: { status } });
  if (!change.ok) return change;
  setShareLendingStatus(status);
  AmplitudeLogger.logEvent('share-lending-status-changed', { status, sourceUI: 'outgoing-portfolio-transfer' });
  return undefined;
}

/** Takes the customer from their signature to the end of the flow. */
export async function showSubmitted(): Promise<void> {
  // Where the form lay over the flow, that goes first.
  closePfdDocument();
  await delay(300);
  await portfolioTransferSubmittedScreen.open({}, { behaviour: 'replace-all' });
}

export const useOnAcceptConsent = ({ transferId, sourceUI }: OutgoingTransferParams) =>
  useOneAtATime(async (signatureDataUrl: string) => {
    const isSent = await sendSigned({
      getStanding: getConsentStanding(transferId),
      send: async () =>
        (await endShareLending()) ?? useAcceptPortfolioTransferConsent.execute({ path: { id: transferId }, body: { signatureDataUrl } }),
    });
    if (!isSent) return;
    await showSubmitted();
    AmplitudeLogger.logEvent('outgoing-portfolio-transfer-flow-confirmed', { id: transferId, sourceUI });
  });
