import type { LoaderId } from '@/core/centralStore/loaders';
import type { TradingType } from '@/core/schemas/accountKinds';
import type {
  AccountSetupCoolingOffVideoConfigurations,
  AccountSetupPhase,
  AccountSetupRejectReason,
  AccountSetupSubPhase,
} from '@/core/schemas/accountSetup';
import type { CustomerActivationState, CustomerDocumentConfig } from '@/core/schemas/activationState';
import type { CddRecheckDetails } from '@/core/schemas/cddRecheck';
import type { ProAccountStatus } from '@/core/schemas/proAccount';
import type { FlowId, FlowStepId } from './flowDefinitions';

/** Records that belong to the features of the flows, which add them: `declare module '@/features/flows/flowState'`. */
export interface FlowRecords {}
type Known<Name extends string> = Name extends keyof FlowRecords ? FlowRecords[Name] : unknown;

/** What each flow keeps beside its steps: `data` for this run, `saved` with the progress. `external` was fetched, and can be again. */
export type FlowDataById = {
  'account-setup': {
    data: {
      external: {
        countries?: Known<'countries'>;
        appropriatenessData?: Known<'appropriatenessData'>;
        coolingOffDeadline?: string | null;
        coolingOffReason?: AccountSetupRejectReason | null;
        coolingOffVideoConfigurations?: AccountSetupCoolingOffVideoConfigurations | null;
        foreignNationalitiesByCountryCode?: Known<'foreignNationalitiesByCountryCode'>;
        cddRecheckDetails?: CddRecheckDetails;
      };
    };
    saved: {
      mode: 'setup' | 'appropriateness-retest' | 'cdd-recheck';
      modeParams: {
        /** Of the account that is set up, tested or checked. */
        tradingType: TradingType;
        customerUuid?: string;
        currentPhase?: AccountSetupPhase;
        currentSubPhase?: AccountSetupSubPhase;
        /** Of a retest. */
        isCloseOnly?: boolean;
        cutOffDeadline?: string;
        /** Of a recheck. */
        deadline?: string;
      };
      cfdQuestionPool?: readonly string[];
      didFailQuestionnaire?: boolean;
      /** With what a test was passed: the service says it once. */
      riskWarningMessage?: string;
    };
  };
  'identity-verification': {
    data: {
      activationState?: CustomerActivationState;
      /** As the run began. */
      startedWith?: CustomerActivationState;
      external: {
        countries?: Known<'countries'>;
        idConfigs?: readonly CustomerDocumentConfig[];
        poaConfigs?: readonly CustomerDocumentConfig[];
      };
    };
    saved: Record<string, unknown>;
  };
  'pro-upgrade': {
    data: { external: {} };
    saved: {
      customerId: number;
      applicationStatus?: ProAccountStatus['applicationStatus'];
      customerStatus?: ProAccountStatus['customerStatus'];
    };
  };
  'deposit-funds': {
    data: {
      suggestedAmount?: number;
      fixedCurrency?: string;
      customDepositFundsMethodsScreenTitle?: string;
      shouldHideDepositFundsMethodsHeaderTitle?: boolean;
    };
    saved: {};
  };
  'share-lending': { data: { mode: 'opt-in' | 'info' }; saved: {} };
};

export type FlowStepEntry = {
  step: FlowStepId;
  /** Fixed; its screen gets it. */
  input?: unknown;
  /** What it starts with. */
  state?: unknown;
  output?: unknown;
  loggingData?: unknown;
  /** It has been on screen in this run. */
  didAppear?: boolean;
};

/** `isCompleted` apart from the output, which some steps don't have. */
export type VisitedStep = { state?: unknown; output?: unknown; isCompleted?: boolean };

export type OpenFlowState<Id extends FlowId = FlowId> = Id extends FlowId
  ? {
      flow: Id;
      sessionId: string;
      sourceUI: string;
      /** The steps on the screen stack, the one on screen last. */
      graphPath: FlowStepEntry[];
      visitedSteps: Partial<Record<FlowStepId, VisitedStep>>;
      /** How many steps of this run nothing leads back to any more. */
      stepsLeftBehind?: number;
      /** Completing it completes the flow. */
      lastStep: FlowStepId;
      displaysProgress: boolean;
      /** From 0 to 1, what was done before the first step of this run. */
      startingProgress?: number;
      shouldHideNavigationHeader: boolean;
      customFlowData: FlowDataById[Id]['data'];
      customFlowSaveableData: FlowDataById[Id]['saved'];
      hasGoneBackFromFirstStep?: boolean;
      /** The customer wanted to go on, and nothing followed. */
      isHeldUp?: boolean;
      /** Completed without being shown, in their order. */
      stepsToBackfill: FlowStepEntry[];
    }
  : never;

export type FlowState = OpenFlowState | { flow?: undefined };

/** What a run starts with. */
export type FlowStartParams<Id extends FlowId = FlowId> = Id extends FlowId
  ? {
      flow: Id;
      /** The time at which it was opened, in milliseconds. */
      sessionId: string;
      sourceUI: string;
      firstStep: FlowStepId;
      lastStep: FlowStepId;
      displaysProgress: boolean;
      startingProgress?: number;
      /** The customer is told when it can't start. */
      isUserInitiated: boolean;
      shouldHideNavigationHeader?: boolean;
      /** On while it starts. */
      loader?: LoaderId;
      customFlowData: FlowDataById[Id]['data'];
      customFlowSaveableData: FlowDataById[Id]['saved'];
    }
  : never;
