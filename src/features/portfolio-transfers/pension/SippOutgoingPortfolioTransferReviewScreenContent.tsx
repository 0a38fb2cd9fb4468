import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useOneAtATime } from '@/core/util/hooks';
import { showSubmitted, useOpenSubmitted } from '../outgoing/useOnAcceptConsent';
import { PortfolioTransferPdfFormScreenFooter } from '../signature/PortfolioTransferPdfFormScreenFooter';
import { getConsentStanding, sendSigned } from '../signature/sendSigned';
import { TransferForm } from '../signature/TransferForm';
import { useAcceptSippOutgoingPortfolioTransferConsent } from '../transferEndpoints';
import type { SippOutgoingPortfolioTransferOptedOut } from '../transferRecords';
import { useSippOutgoingPortfolioTransferFlowStore } from './pensionTransferFlow';

type Params = { formUrl: string; transferId: number; optedOut: SippOutgoingPortfolioTransferOptedOut };

export function SippOutgoingPortfolioTransferReviewScreenContent({ formUrl, transferId, optedOut }: ScreenProps<Params>) {
  const translate = useTranslate();
  const openSubmitted = useOpenSubmitted();
  const accept = useOneAtATime(async (signatureDataUrl: string) => {
    const { transferringForWithdrawal } = useSippOutgoingPortfolioTransferFlowStore.getState();
    const isSent = await sendSigned({
      getStanding: getConsentStanding(transferId),
      send: () =>
        useAcceptSippOutgoingPortfolioTransferConsent.execute({
          path: { transferId },
          body: { optedOut, transferringForWithdrawal, signatureDataUrl },
        }),
    });
    if (isSent) await showSubmitted(openSubmitted);
  });
  return (
    <TransferForm
      url={formUrl}
      renderFooter={(isLoaded) => (
        <PortfolioTransferPdfFormScreenFooter
          isFormLoaded={isLoaded}
          consequence={translate('portfolio-transfer.sipp.consequence')}
          onSigned={accept}
        />
      )}
    />
  );
}
