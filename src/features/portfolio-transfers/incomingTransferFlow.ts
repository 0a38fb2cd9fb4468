import type { TradingType } from '@/core/schemas/accountKinds';
import { getToday } from '@/core/util/calendarDate';
import { createAccountStore, createReader } from '@/core/util/stores';
import { getUkTaxYear } from '@/core/util/ukTaxYear';
import { getTransferDraft, keepTransferDraft } from './incoming/transferDraft';
import type {
  IncomingTransferInstrument,
  IsaPortfolioTransferSubscription,
  IsaTransferCategory,
  PortfolioTransferBroker,
  PortfolioTransferBrokerSettings,
  PortfolioTransferType,
  TransferRoad,
} from './transferRecords';

// What the steps of a new transfer share. Screens are named here, and declared elsewhere: they open each other.

export const IncomingPortfolioTransferWithoutIntroScreenIds = [
  'incomingPortfolioTransferBrokers',
  'incomingPortfolioTransferAccountInfo',
  'incomingPortfolioTransferIsaDetails',
  'incomingPortfolioTransferSippDetails',
  'incomingPortfolioTransferQueueDisclaimer',
  'incomingPortfolioTransferSippAnyUninvestedCash',
  'incomingPortfolioTransferSippCashAmount',
  'incomingPortfolioTransferInstruments',
  'incomingPortfolioTransferFormReview',
  'portfolioTransferSubmitted',
];
/** @public */
export const IncomingPortfolioTransferScreenIds = ['incomingPortfolioTransferIntro', ...IncomingPortfolioTransferWithoutIntroScreenIds];
export const IncomingPortfolioTransferInstrumentWithoutAddScreenIds = ['incomingPortfolioTransferInstrumentDetails'];
/** @public */
export const IncomingPortfolioTransferInstrumentScreenIds = [
  'incomingPortfolioTransferAddInstrument',
  ...IncomingPortfolioTransferInstrumentWithoutAddScreenIds,
];

export const IsaTransferCategoryToExternalAccountType: Record<IsaTransferCategory, TradingType> = {
  CASH: 'CASH_ISA',
  STOCKS_AND_SHARES: 'ISA',
  UNKNOWN: 'UNKNOWN',
};
export const IsaTransferTypeToTransferType: Record<TransferRoad, PortfolioTransferType> = { CASH: 'CASH', IN_SPECIE: 'STOCKS & CASH' };
export const SippTransferTypeToTransferType = IsaTransferTypeToTransferType;

type SippDetails = {
  transferType?: TransferRoad;
  isFull?: boolean;
  transferValue?: number;
  /** Cash that comes along with the holdings. */
  requestedAmount?: number;
};

export type IncomingTransferState = {
  selectedBroker?: PortfolioTransferBroker;
  clientId: string;
  sortCode: string;
  /** Of an ISA at the other broker. */
  transferCategory?: IsaTransferCategory;
  isaDetails?: { transferType?: TransferRoad };
  currentIsaTaxYearSubscription?: IsaPortfolioTransferSubscription;
  previousIsaTaxYearsSubscription?: IsaPortfolioTransferSubscription;
  /** In which the customer said so: what was the current one then is an earlier one later. */
  taxYear?: string;
  sippDetails?: SippDetails;
  instruments: readonly IncomingTransferInstrument[];
  /** Of the transfers that there were before this one was first sent. */
  earlierIds?: readonly number[];
};

/** One transfer at a time, from the choice of the broker to the signature. */
export const useIncomingPortfolioTransferFlowStore = createAccountStore<IncomingTransferState>(() => ({
  clientId: '',
  sortCode: '',
  instruments: [],
}));
const { getState, setState, getInitialState } = useIncomingPortfolioTransferFlowStore;
const read = createReader(useIncomingPortfolioTransferFlowStore);

useIncomingPortfolioTransferFlowStore.subscribe(({ selectedBroker, ...state }) => {
  if (selectedBroker) keepTransferDraft({ selectedBroker, ...state });
});

export const resetState = (): void => setState(getInitialState(), true);

/** The customer has left it, or sent it. */
export function endIncomingTransfer(): void {
  // Another account's draft isn't theirs to end.
  if (getState().selectedBroker) keepTransferDraft(undefined);
  resetState();
}

/** What was said of the account at another broker doesn't hold for this one; what the app's end has cut short does. */
export function setSelectedBroker(selectedBroker: PortfolioTransferBroker): void {
  if (getState().selectedBroker?.id === selectedBroker.id) return;
  const draft = getTransferDraft();
  setState({ ...getInitialState(), ...(draft?.selectedBroker.id === selectedBroker.id && draft), selectedBroker }, true);
}
export const setAccountDetails = (details: Partial<Pick<IncomingTransferState, 'clientId' | 'sortCode'>>): void => setState(details);

export const setEarlierIds = (earlierIds: readonly number[]): void => setState({ earlierIds });

/** Another kind of ISA moves on other roads. */
export function setTransferCategory(transferCategory: IsaTransferCategory): void {
  if (getState().transferCategory !== transferCategory) setState({ transferCategory, isaDetails: undefined, sortCode: '' });
}
export const setIsaTransferType = (transferType: TransferRoad): void => setState({ isaDetails: { transferType } });
/** What was said of one way to move a pension doesn't hold for the other. */
export const updateSippDetails = (details: SippDetails): void =>
  setState(({ sippDetails }) => {
    const isOtherRoad = details.transferType !== undefined && details.transferType !== sippDetails?.transferType;
    return { sippDetails: isOtherRoad ? details : { ...sippDetails, ...details } };
  });

const createSubscriptionUpdate =
  (name: 'currentIsaTaxYearSubscription' | 'previousIsaTaxYearsSubscription') =>
  (changes: Partial<IsaPortfolioTransferSubscription>): void =>
    setState((state) => ({ [name]: { type: 'FULL', ...state[name], ...changes }, taxYear: getUkTaxYear(getToday()) }));
export const updateCurrentIsaTaxYearSubscription = createSubscriptionUpdate('currentIsaTaxYearSubscription');
export const updatePreviousIsaTaxYearsSubscription = createSubscriptionUpdate('previousIsaTaxYearsSubscription');

/** One entry a ticker: a later one takes the place of the first. */
export const setInstrument = (instrument: IncomingTransferInstrument): void =>
  setState(({ instruments }) => ({
    instruments: instruments.some(({ ticker }) => ticker === instrument.ticker)
      ? instruments.map((each) => (each.ticker === instrument.ticker ? instrument : each))
      : [...instruments, instrument],
  }));
export const removeInstrument = (removed: string): void =>
  setState(({ instruments }) => ({ instruments: instruments.filter(({ ticker }) => ticker !== removed) }));

const selectInstrument = ({ instruments }: IncomingTransferState, wanted: string) => instruments.find(({ ticker }) => ticker === wanted);
export const [getIncomingTransferInstrument] = read(selectInstrument);
/** Whether the instrument is among those that the customer brings along. */
export const [, useIsInstrumentInIncomingTransfer] = read((state, ticker: string) => selectInstrument(state, ticker) !== undefined);

/** The other broker sells what there is, or there is only cash. */
export const selectIsIncomingPortfolioTransferFlowCashOnly = ({
  transferCategory,
  isaDetails,
  sippDetails,
}: IncomingTransferState): boolean =>
  transferCategory === 'CASH' || isaDetails?.transferType === 'CASH' || sippDetails?.transferType === 'CASH';

/** What the broker says of the chosen way to move a pension. */
export function selectSippTransferBrokerSettings({
  sippDetails,
  selectedBroker,
}: Pick<IncomingTransferState, 'sippDetails' | 'selectedBroker'>): PortfolioTransferBrokerSettings | undefined {
  const wanted = sippDetails?.transferType && SippTransferTypeToTransferType[sippDetails.transferType];
  return selectedBroker?.settings.find(
    ({ externalAccountType, transferType }) => externalAccountType === 'SIPP' && transferType === wanted,
  );
}

/** For the outgoing steps: which accounts can be moved from here, the current one first. */
export const OutgoingTransfersAccountsOrderByTradingType: Record<TradingType, readonly TradingType[]> = {
  ISA: ['ISA', 'CASH_ISA', 'EQUITY'],
  CASH_ISA: ['CASH_ISA', 'ISA', 'EQUITY'],
  EQUITY: ['EQUITY', 'ISA', 'CASH_ISA'],
  SIPP: ['SIPP'],
  CFD: [],
  CRYPTO: [],
  UNKNOWN: [],
};
