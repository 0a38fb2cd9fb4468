import {
  type IncomingTransferState,
  setAccountDetails,
  setInstrument,
  setIsaTransferType,
  setSelectedBroker,
  setTransferCategory,
  updateCurrentIsaTaxYearSubscription,
  updateSippDetails,
  useIncomingPortfolioTransferFlowStore,
} from '../incomingTransferFlow';
import { getCreateIncomingPortfolioTransferFormRequest, getCreateIncomingSippPortfolioTransferFormRequest } from './formRequest';

const broker = { id: 3, prettyName: 'Kestrow Invest', resourcesKey: 'kestrow', settings: [] };
const getFlow = (): IncomingTransferState => useIncomingPortfolioTransferFlowStore.getState();
const getRequest = () => getCreateIncomingPortfolioTransferFormRequest(getFlow(), false);
const getSippRequest = () => getCreateIncomingSippPortfolioTransferFormRequest(getFlow());

beforeEach(() => {
  setSelectedBroker({ ...broker, id: 0 });
  setSelectedBroker(broker);
  setAccountDetails({ clientId: ' KE-1 ' });
  setInstrument({ ticker: 'A', quantity: 1 });
  setInstrument({ ticker: 'B', quantity: 2, price: 5 });
  setInstrument({ ticker: 'A', quantity: 3 });
});

const stocks = [
  { ticker: 'A', quantity: 3 },
  { ticker: 'B', quantity: 2, price: 5 },
];
const common = { externalBrokerId: 3, externalBrokerClientId: 'KE-1' };

test('an invest account sends its holdings, and nothing that only an ISA has', () => {
  expect(getRequest()).toEqual({ ...common, isaCashTransferSellSharesDisclaimerAccepted: false, stocks });
  setAccountDetails({ clientId: ' ' });
  expect(getRequest()).toBeUndefined();
});

test('an ISA sends what belongs to the road that the customer took in the end', () => {
  const isa = { ...common, isaCashTransferSellSharesDisclaimerAccepted: false, previousIsaTaxYearsSubscription: { type: 'FULL' } };
  setTransferCategory('STOCKS_AND_SHARES');
  setIsaTransferType('IN_SPECIE');
  updateCurrentIsaTaxYearSubscription({ type: 'PARTIAL', amount: 2400 });
  const current = { currentIsaTaxYearSubscription: { type: 'PARTIAL', amount: 2400 } };
  expect(getRequest()).toEqual({ ...isa, ...current, externalBrokerAccountType: 'STOCKS_AND_SHARES', stocks });
  setIsaTransferType('CASH');
  expect(getRequest()).toEqual({ ...isa, ...current, externalBrokerAccountType: 'STOCKS_AND_SHARES' });

  setTransferCategory('CASH');
  setAccountDetails({ sortCode: '11-22-33' });
  updateCurrentIsaTaxYearSubscription({ type: 'FULL' });
  const cash = { externalBrokerAccountType: 'CASH', currentIsaTaxYearSubscription: { type: 'FULL' } };
  expect(getRequest()).toEqual({ ...isa, ...cash, externalBrokerClientSortCode: '112233' });
  setTransferCategory('STOCKS_AND_SHARES');
  expect(getRequest()).not.toHaveProperty('externalBrokerClientSortCode');
});

test('a pension, too, and none before its road is chosen', () => {
  expect(getSippRequest()).toBeUndefined();
  updateSippDetails({ transferType: 'IN_SPECIE' });
  updateSippDetails({ isFull: false, transferValue: 9000, requestedAmount: 150 });
  expect(getSippRequest()).toEqual({
    ...common,
    transferType: 'STOCKS & CASH',
    isFull: false,
    transferValue: 9000,
    requestedAmount: 150,
    stocks,
  });
  updateSippDetails({ transferType: 'CASH' });
  expect(getSippRequest()).toEqual({ ...common, transferType: 'CASH', isFull: true });
});

test('another broker knows nothing of the account at the first', () => {
  setSelectedBroker({ ...broker, id: 4 });
  expect(getFlow()).toMatchObject({ selectedBroker: { id: 4 }, clientId: '', instruments: [] });
});
