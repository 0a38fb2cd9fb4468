import type { SubSystem, TradingType } from '@/core/schemas/accountKinds';
import type { CustomerActivationState } from '@/core/schemas/activationState';
import type { OpenIdentityVerificationReason } from '@/core/schemas/openReasons';

/** Where a check of the activation state comes from. */
export type ActivationTrigger = 'login' | 'user-action' | 'socket-update' | 'return-from-background';

export type IdentityVerificationRequest = {
  trigger: ActivationTrigger;
  reason?: OpenIdentityVerificationReason;
  sourceUI: string;
  activationState: CustomerActivationState;
  /** As the customer last saw it. */
  earlierState?: CustomerActivationState;
  accountType: SubSystem;
  isReadyToTrade: boolean;
  /** It waits until nothing else is on display. */
  shouldSchedule: boolean;
};

type Callbacks = {
  openAccountProgress: (options: { sourceUI: string; shouldSchedule?: boolean }) => unknown;
  closeAccountProgress: () => void;
  /** True once, when a pie's first deposit is what made the account ready. */
  takeIsReadyThroughPie: () => boolean;
  openEmailVerification: () => void;
  /** For a kind of account that the customer doesn't have yet. */
  openTradingTypeIntro: (params: { tradingType: TradingType; subSystem?: SubSystem; sourceUI: string }) => void;
  openOnboardingWaitlist: (status: 'REQUIRED' | 'WAITLISTED') => void;
  openInstrument: (params: { ticker: string; sourceUI: string }) => void;
  /** Starts the flow and gives what withdraws it while it waits, and says whether it did; nothing when the state asks for none. */
  startIdentityVerification: (request: IdentityVerificationRequest) => (() => boolean) | undefined;
  /** A screen on display holds it back. */
  getIsIdentityVerificationSuspended: () => boolean;
  getIsFlowOpen: () => boolean;
  /** Opens what the service wants confirmed again before the customer may trade as usual. */
  startVerificationRecheck: () => unknown;
  /** What the settings show of the customer. */
  markPersonalDetailsStale: () => void;
  /** Says why the accounts can't be closed, and what the customer can do about it. */
  explainRefusedClosing: (reason: 'CashIsaInterest' | 'NotPossible') => void;
};

/** What the session's work asks of the features above, which hand it in from their register files. */
export const customerCallbacks: Callbacks = {
  openAccountProgress: () => {},
  closeAccountProgress: () => {},
  takeIsReadyThroughPie: () => false,
  openEmailVerification: () => {},
  openTradingTypeIntro: () => {},
  openOnboardingWaitlist: () => {},
  openInstrument: () => {},
  startIdentityVerification: () => undefined,
  getIsIdentityVerificationSuspended: () => false,
  getIsFlowOpen: () => false,
  startVerificationRecheck: () => {},
  markPersonalDetailsStale: () => {},
  explainRefusedClosing: () => {},
};

export const setCustomerCallbacks = (callbacks: Partial<Callbacks>): void => void Object.assign(customerCallbacks, callbacks);
