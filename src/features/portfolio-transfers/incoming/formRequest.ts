import {
  type IncomingTransferState,
  SippTransferTypeToTransferType,
  selectIsIncomingPortfolioTransferFlowCashOnly,
} from '../incomingTransferFlow';
import type {
  CreateIncomingPortfolioTransferFormRequest,
  CreateIncomingSippPortfolioTransferFormRequest,
  IsaPortfolioTransferSubscription,
} from '../transferRecords';

/** What was listed on a road that the customer left isn't sent. */
const getStocks = (flow: IncomingTransferState) =>
  selectIsIncomingPortfolioTransferFlowCashOnly(flow) || flow.instruments.length === 0 ? {} : { stocks: [...flow.instruments] };

/** All of it, unless the customer has said how much. */
const getSubscription = ({ type, amount }: IsaPortfolioTransferSubscription = { type: 'FULL' }): IsaPortfolioTransferSubscription =>
  type === 'PARTIAL' && amount ? { type, amount } : { type };

/** Of an invest account, an ISA or a cash ISA. Nothing while something is missing. */
export function getCreateIncomingPortfolioTransferFormRequest(
  flow: IncomingTransferState,
  isaCashTransferSellSharesDisclaimerAccepted: boolean,
): CreateIncomingPortfolioTransferFormRequest | undefined {
  const { selectedBroker, transferCategory, currentIsaTaxYearSubscription, previousIsaTaxYearsSubscription } = flow;
  const [clientId, sortCode] = [flow.clientId.trim(), flow.sortCode.replace(/\D/g, '')];
  if (!selectedBroker || !clientId) return undefined;
  return {
    externalBrokerId: selectedBroker.id,
    externalBrokerClientId: clientId,
    ...(transferCategory === 'CASH' && sortCode && { externalBrokerClientSortCode: sortCode }),
    ...(transferCategory && {
      externalBrokerAccountType: transferCategory,
      currentIsaTaxYearSubscription: getSubscription(currentIsaTaxYearSubscription),
      previousIsaTaxYearsSubscription: getSubscription(previousIsaTaxYearsSubscription),
    }),
    isaCashTransferSellSharesDisclaimerAccepted,
    ...getStocks(flow),
  };
}

export function getCreateIncomingSippPortfolioTransferFormRequest(
  flow: IncomingTransferState,
): CreateIncomingSippPortfolioTransferFormRequest | undefined {
  const { selectedBroker, sippDetails: { transferType, isFull = true, transferValue, requestedAmount } = {} } = flow;
  const clientId = flow.clientId.trim();
  if (!selectedBroker || !clientId || !transferType) return undefined;
  return {
    externalBrokerId: selectedBroker.id,
    externalBrokerClientId: clientId,
    transferType: SippTransferTypeToTransferType[transferType],
    isFull,
    ...(!isFull && transferValue && { transferValue }),
    ...(transferType === 'IN_SPECIE' && requestedAmount && { requestedAmount }),
    ...getStocks(flow),
  };
}
