/*
 * Keeps the customer's application in the store and answers questions about it. What the service
 * sends replaces the application as a whole, while evidence changes single fields and only if
 * there is an open application. The type guard for this is shared with the code that sends,
 * deletes and submits. Eligibility is worked out separately from the customer's account and isn't
 * kept here.
 */
import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import type { Dealer, SubSystem, TradingType } from '@/core/schemas/accountKinds';
import type { ProAccountExperienceCriteria, ProAccountStatus } from '@/core/schemas/proAccount';
import {
  getAccountTradingType,
  getAccountType,
  getCustomerDealer,
  useAccountTradingType,
  useAccountType,
  useCustomerDealer,
} from '@/store/customer/customer';
import type { ProAccountCriterion } from './proAccountCalls';

/**
 * No application means that none has been loaded or that the state was reset.
 */
type State = { application?: ProAccountStatus };
/** With evidence to give. */
type OpenApplication = Extract<ProAccountStatus, { customerStatus: 'inactive'; applicationId: number }>;

/**
 * Any application status will do, so 'submitted' and 'rejected' count as well; the 'rejected' step
 * relies on that. An active customer's application doesn't count.
 */
export const isOpenApplication = (application: ProAccountStatus | undefined): application is OpenApplication =>
  application?.customerStatus === 'inactive' && application.applicationStatus !== undefined;

/**
 * Builds a reducer that changes the draft state in place. The changes passed in use void, because
 * Immer doesn't accept a returned value along with a changed draft.
 */
const whileOpen =
  <Payload>(change: (application: OpenApplication, payload: Payload) => void) =>
  ({ application }: State, { payload }: PayloadAction<Payload>) => {
    // Evidence that arrives after a reset is dropped without an error.
    if (isOpenApplication(application)) change(application, payload);
  };

/** The customer's application to be treated as a professional client. */
export const proAccountStatusSlice = createSlice({
  name: 'proAccountStatus',
  initialState: {} as State,
  reducers: {
    // Starts from nothing, so evidence of an earlier application doesn't carry over to the new id.
    createApplicationForId: (_state, { payload: { applicationId } }: PayloadAction<{ applicationId: number }>): State => ({
      application: { customerStatus: 'inactive', applicationStatus: 'initialized', applicationId },
    }),
    setApplication: (_state, { payload: application }: PayloadAction<ProAccountStatus>): State => ({ application }),
    setTradesEvidence: whileOpen<string[]>((application, files) => void (application.trades = files)),
    setPortfolioEvidence: whileOpen<string[]>((application, files) => void (application.portfolio = files)),
    setExperienceEvidence: whileOpen<ProAccountExperienceCriteria>((application, experience) => void (application.experience = experience)),
    // Leaves the state alone. Its payload is what deleteEvidence takes, and the action below makes
    // the change.
    deleteEvidenceForCriterionType(_state, _action: PayloadAction<ProAccountCriterion>) {},
    didDeleteEvidenceForCriterionType: whileOpen<ProAccountCriterion>((application, criterion) => {
      // Emptied in the form that hasEvidence reads as none: an object without values here, a list
      // of length 0 for documents.
      if (criterion === 'experience') application.experience = {};
      else application[criterion] = [];
    }),
    reset: (): State => ({}),
  },
});

export const selectProAccountStatus = ({ proAccountStatus }: { proAccountStatus: State }): ProAccountStatus | undefined =>
  proAccountStatus.application;

/** Whether there is evidence for it. */
export const hasEvidence = (application: OpenApplication, criterion: ProAccountCriterion): boolean =>
  criterion === 'experience' ? Object.values(application.experience ?? {}).some(Boolean) : (application[criterion]?.length ?? 0) > 0;

type Facts = [subSystem: SubSystem | undefined, dealer: Dealer | undefined, tradingType: TradingType | undefined];
/**
 * All three must hold. An unknown dealer or trading type gives false.
 */
const isEligible = (...[subSystem, dealer, tradingType]: Facts): boolean =>
  subSystem !== 'DEMO' && dealer === 'KORAUK' && tradingType === 'CFD';

/** Whether the upgrade is offered: to those who trade CFDs with real money in the United Kingdom. */
export const getIsEligibleForPro = (): boolean => isEligible(getAccountType(), getCustomerDealer(), getAccountTradingType());
/**
 * The same rule with hooks, so a component follows changes of the account; the getter above reads
 * it once.
 */
export const useIsEligibleForPro = (): boolean => isEligible(useAccountType(), useCustomerDealer(), useAccountTradingType());
