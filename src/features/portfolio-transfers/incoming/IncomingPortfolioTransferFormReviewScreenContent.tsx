import { createSilentError } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIncomingPortfolioTransferSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { useOneAtATime } from '@/core/util/hooks';
import { err } from '@/core/util/result';
import { PortfolioTransferPdfFormScreenFooter } from '../parts/PortfolioTransferPdfFormScreenFooter';
import { TransferForm } from '../parts/TransferForm';
import { getSubmissionStanding, sendSigned } from '../signature/sendSigned';
import { confirmSecondTransfer } from './confirmations';
import { useFinishIncomingPortfolioTransfer, useSubmitIncomingPortfolioTransferForm } from './submission';

type Params = { formUrl: string; isaCashTransferSellSharesDisclaimerAccepted: boolean };

/** What the other broker gets, for the customer to read and sign. */
export function IncomingPortfolioTransferFormReviewScreenContent({ formUrl, isaCashTransferSellSharesDisclaimerAccepted }: Params) {
  useIncomingPortfolioTransferSetFocusedScreen();
  const translate = useTranslate();
  const { submitPortfolioTransferForm } = useSubmitIncomingPortfolioTransferForm();
  const finish = useFinishIncomingPortfolioTransfer();
  const submit = useOneAtATime(async (signatureDataUrl: string) => {
    if (!(await confirmSecondTransfer())) return;
    const isSent = await sendSigned({
      getStanding: getSubmissionStanding,
      send: async () =>
        (await submitPortfolioTransferForm(signatureDataUrl, { isaCashTransferSellSharesDisclaimerAccepted })) ??
        err(createSilentError('cancelled')),
    });
    if (isSent) await finish();
  });
  return (
    <TransferForm
      url={formUrl}
      renderFooter={(isLoaded) => (
        <PortfolioTransferPdfFormScreenFooter
          isFormLoaded={isLoaded}
          consequence={translate('portfolio-transfer.incoming.consequence')}
          onSigned={submit}
        />
      )}
    />
  );
}
