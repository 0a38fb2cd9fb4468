import { useState } from 'react';
import { createSilentError } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import { clearCurrentFocusedScreen, useIncomingPortfolioTransferSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { useOneAtATime } from '@/core/util/hooks';
import { err } from '@/core/util/result';
import { useIncomingPortfolioTransferFlowStore } from '../incomingTransferFlow';
import { PortfolioTransferPdfFormScreenFooter } from '../parts/PortfolioTransferPdfFormScreenFooter';
import { TransferForm } from '../parts/TransferForm';
import { createSubmissionStanding, sendSigned } from '../sendSigned';
import { portfolioTransferSubmittedScreen } from '../transferScreens';
import { useSubmitIncomingPortfolioTransferForm } from './submission';

type Params = { formUrl: string; isaCashTransferSellSharesDisclaimerAccepted: boolean };

/** What the other broker gets, for the customer to read and sign. */
export function IncomingPortfolioTransferFormReviewScreenContent({ formUrl, isaCashTransferSellSharesDisclaimerAccepted }: Params) {
  useIncomingPortfolioTransferSetFocusedScreen();
  const translate = useTranslate();
  const { submitPortfolioTransferForm } = useSubmitIncomingPortfolioTransferForm();
  const [getStanding] = useState(() => createSubmissionStanding(useIncomingPortfolioTransferFlowStore.getState().selectedBroker?.id));
  const submit = useOneAtATime(async (signatureDataUrl: string) => {
    const isSent = await sendSigned({
      getStanding,
      send: async () =>
        (await submitPortfolioTransferForm(signatureDataUrl, { isaCashTransferSellSharesDisclaimerAccepted })) ??
        err(createSilentError('cancelled')),
    });
    if (!isSent) return;
    // What has been finished wasn't left.
    clearCurrentFocusedScreen('incomingPortfolioTransfer');
    await portfolioTransferSubmittedScreen.open({}, { behaviour: 'replace-all' });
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
