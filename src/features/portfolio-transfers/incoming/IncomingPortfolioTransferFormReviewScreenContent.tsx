import { getGlobalLoader, withLoader } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIncomingPortfolioTransferSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { useIsMounted, useOneAtATime } from '@/core/util/hooks';
import { useIncomingPortfolioTransferFlowStore } from '../incomingTransferFlow';
import { PortfolioTransferPdfFormScreenFooter } from '../signature/PortfolioTransferPdfFormScreenFooter';
import { TransferForm } from '../signature/TransferForm';
import { confirmSecondTransfer } from './confirmations';
import { concludeTransfer, sendTransfer, useIsTransferUnderWay, useTransferWaitingText } from './sentTransfers';
import { useFinishIncomingPortfolioTransfer, useSubmitIncomingPortfolioTransferForm } from './submission';

type Params = { formUrl: string; isaCashTransferSellSharesDisclaimerAccepted: boolean };

/** What the other broker gets, for the customer to read and sign. */
export function IncomingPortfolioTransferFormReviewScreenContent({ formUrl, isaCashTransferSellSharesDisclaimerAccepted }: Params) {
  useIncomingPortfolioTransferSetFocusedScreen();
  const translate = useTranslate();
  const { submitPortfolioTransferForm } = useSubmitIncomingPortfolioTransferForm();
  const isHere = useIsMounted();
  const finish = useFinishIncomingPortfolioTransfer();
  const submit = useOneAtATime(async (signatureDataUrl: string) => {
    if (!(await confirmSecondTransfer())) return;
    const { selectedBroker } = useIncomingPortfolioTransferFlowStore.getState();
    if (!selectedBroker) return;
    let hasLeft = () => {};
    const leaving = new Promise<void>((resolve) => (hasLeft = resolve));
    const sending = sendTransfer(selectedBroker, isHere, () => {
      hasLeft();
      return submitPortfolioTransferForm(signatureDataUrl, { isaCashTransferSellSharesDisclaimerAccepted });
    });
    // Until then another answer could still go out with this signature. From then on nobody is held up.
    await withLoader(getGlobalLoader('with-mask'), () => Promise.race([sending, leaving]));
    await concludeTransfer(await sending, isHere, finish);
  });
  const brokerId = useIncomingPortfolioTransferFlowStore(({ selectedBroker }) => selectedBroker?.id);
  const isUnderWay = useIsTransferUnderWay(brokerId);
  const waitingText = useTransferWaitingText(brokerId);
  return (
    <TransferForm
      url={formUrl}
      renderFooter={(isLoaded) => (
        <PortfolioTransferPdfFormScreenFooter
          isFormLoaded={isLoaded}
          consequence={translate('portfolio-transfer.incoming.consequence')}
          isSending={isUnderWay}
          waitingText={waitingText}
          onSigned={submit}
        />
      )}
    />
  );
}
