import { CfdHistoryTypesList } from '../cfdHistorySchemas';

/** The service may name more of each. */
export const computedTexts = {
  'cfd.history.type.{}': CfdHistoryTypesList,
  'cfd.history.order-status.{}': ['EXECUTED', 'CANCELLED', 'REJECTED', 'EXPIRED'],
  'cfd.history.order-type.{}': ['MARKET', 'LIMIT', 'STOP'],
  'cfd.history.transaction.description.{}': [],
  'history.cfd.type.{}': ['OVERNIGHT_INTEREST', 'INTEREST_ON_CASH', 'DIVIDEND_ADJUSTMENT'],
  'PositionHistoryAction.{}': ['opened', 'closed', 'modified', 'interest', 'dividend'],
};
