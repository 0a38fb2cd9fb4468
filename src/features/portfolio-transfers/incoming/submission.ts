import { logException } from '@/core/analytics/crashReporter';
import { clearCurrentFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { useOneAtATime } from '@/core/util/hooks';
import { getAccountTradingType } from '@/store/customer/customer';
import {
  useCreateIncomingSippPortfolioTransferForm,
  useCreatePortfolioTransferForm,
  useSubmitIncomingPortfolioTransfer,
  useSubmitIncomingSippPortfolioTransferForm,
} from '../incomingTransferEndpoints';
import { useIncomingPortfolioTransferFlowStore } from '../incomingTransferFlow';
import { incomingPortfolioTransferFormReviewScreen } from '../incomingTransferScreens';
import { useOpenSubmitted } from '../outgoing/useOnAcceptConsent';
import { getEarlierSubmissionStanding } from '../signature/sendSigned';
import { getCreateIncomingPortfolioTransferFormRequest, getCreateIncomingSippPortfolioTransferFormRequest } from './formRequest';
import { keepTransferDraft } from './transferDraft';
import { useHasLeft } from './useHasLeft';

type Options = { isaCashTransferSellSharesDisclaimerAccepted: boolean };

const tradingTypes = ['EQUITY', 'ISA', 'CASH_ISA', 'SIPP'];

export function useCreateIncomingPortfolioTransferForm() {
  const create = useCreatePortfolioTransferForm();
  const createSipp = useCreateIncomingSippPortfolioTransferForm();
  return {
    isLoading: create.isLoading || createSipp.isLoading,
    async createPortfolioTransferForm(isaCashTransferSellSharesDisclaimerAccepted: boolean) {
      const flow = useIncomingPortfolioTransferFlowStore.getState();
      if (!tradingTypes.includes(getAccountTradingType() ?? '')) return undefined;
      if (getAccountTradingType() === 'SIPP') {
        const body = getCreateIncomingSippPortfolioTransferFormRequest(flow);
        return body && createSipp.execute({ body });
      }
      const body = getCreateIncomingPortfolioTransferFormRequest(flow, isaCashTransferSellSharesDisclaimerAccepted);
      return body && create.execute({ body });
    },
  };
}

/** From a form that has arrived to the end of the flow. */
export function useFinishIncomingPortfolioTransfer(): () => Promise<unknown> {
  const openSubmitted = useOpenSubmitted();
  return () => {
    // What has been finished wasn't left.
    clearCurrentFocusedScreen('incomingPortfolioTransfer');
    keepTransferDraft(undefined);
    return openSubmitted({}, { behaviour: 'replace-all' });
  };
}

/** Has the form drawn up from the answers so far, and shows it. */
export function useOpenIncomingPortfolioTransferFormReviewScreen() {
  const { createPortfolioTransferForm, isLoading } = useCreateIncomingPortfolioTransferForm();
  const finish = useFinishIncomingPortfolioTransfer();
  const hasLeft = useHasLeft();
  const drawUp = async (options: Options): Promise<void> => {
    const flow = useIncomingPortfolioTransferFlowStore.getState();
    const result = await createPortfolioTransferForm(options.isaCashTransferSellSharesDisclaimerAccepted);
    if (!result || hasLeft.current) return;
    if (!result.ok) return result.error.handle();
    // What was changed meanwhile isn't on this form, and would be sent with it.
    if (flow !== useIncomingPortfolioTransferFlowStore.getState()) return drawUp(options);
    await incomingPortfolioTransferFormReviewScreen.open({ formUrl: result.data.content, ...options });
  };
  const open = useOneAtATime(async ({ isaCashTransferSellSharesDisclaimerAccepted }: Options) => {
    const earlier = await getEarlierSubmissionStanding();
    if (earlier === 'arrived') await finish();
    else if (earlier === 'open') await drawUp({ isaCashTransferSellSharesDisclaimerAccepted });
  });
  return { isLoading, open };
}

/** Sends the answers from which the form was drawn up, with the signature beneath it. Nothing when they can't be sent. */
export function useSubmitIncomingPortfolioTransferForm() {
  const submit = useSubmitIncomingPortfolioTransfer();
  const submitSipp = useSubmitIncomingSippPortfolioTransferForm();
  return {
    isLoading: submit.isLoading || submitSipp.isLoading,
    async submitPortfolioTransferForm(signatureDataUrl: string, { isaCashTransferSellSharesDisclaimerAccepted }: Options) {
      const tradingType = getAccountTradingType();
      const flow = useIncomingPortfolioTransferFlowStore.getState();
      if (!signatureDataUrl || !tradingTypes.includes(tradingType ?? '')) return undefined;
      if (tradingType === 'SIPP') {
        const request = getCreateIncomingSippPortfolioTransferFormRequest(flow);
        if (request) return submitSipp.execute({ body: { ...request, signatureDataUrl } });
      } else {
        const request = getCreateIncomingPortfolioTransferFormRequest(flow, isaCashTransferSellSharesDisclaimerAccepted);
        if (request) return submit.execute({ body: { ...request, signatureDataUrl } });
      }
      const { clientId: _clientId, sortCode: _sortCode, instruments: _instruments, ...flowState } = flow;
      logException('Unable to create incoming portfolio transfer request', {
        team: 'portfolio-transfers',
        data: { flowState: JSON.stringify(flowState, null, 2) },
      });
      return undefined;
    },
  };
}
