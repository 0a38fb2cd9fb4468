import { translate } from '@/core/l10n/translate';
import {
  type OpenAccountProgressReason,
  type OpenIdentityVerificationReason,
  OpenIdentityVerificationReasonSchema,
} from '@/core/schemas/openReasons';
import { showAlert } from '@/core/ui/components/alerts';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { spawnSafe } from '@/core/util/spawnSafe';
import { followPress } from '@/core/util/unansweredPresses';
import {
  getAccountType,
  getCustomerIsReadyToTradeWithActivationStatusCheck,
  getIsAccountActive,
  getIsAccountReadyToTrade,
} from '@/store/customer/customer';
import { ensureIsRealMoney } from '@/store/customer/ensureIsRealMoney';
import { accountProgress, selectCurrentAccountProgressStep } from './accountProgress';
import {
  getIsAnyDocumentChecked,
  maybeStartIdentityVerificationFlowOrOpenAccountProgress,
  useGetCustomerActivationState,
} from './activationState';

/** For what an account must be active for: leads the customer to what is missing. */
export function handleForbiddenActionForInactiveAccount(reason: OpenAccountProgressReason): void {
  if (!getIsAccountReadyToTrade()) return void accountProgress.open({ sourceUI: reason, forceOpen: true });
  const { data = 'button' } = OpenIdentityVerificationReasonSchema.safeParse(reason);
  spawnSafe('Identity verification', () => coverWhileSlow(openIdentityVerification(data)));
}

export const openIdentityVerification = (reason: OpenIdentityVerificationReason): Promise<void> =>
  followPress(async (isAbandoned) => {
    if (!ensureIsRealMoney()) return;
    // The service may want more by now, and have told it while nobody could hear.
    const state = await useGetCustomerActivationState.execute({}, { staleAfterMs: 0 });
    if (isAbandoned()) return;
    // Without an answer, what it wanted before can be sent all the same.
    const isKnown = useGetCustomerActivationState.getData({}) !== null;
    if (isKnown && maybeStartIdentityVerificationFlowOrOpenAccountProgress({ trigger: 'user-action', reason }, reason)) return;
    if (!state.ok) return state.error.handle();
    // The customer has done their part.
    const isDone = getIsAccountActive() && !getIsAnyDocumentChecked();
    showAlert({ title: translate(isDone ? 'account-progress.step.VERIFY_IDENTITY.title.completed' : 'UIControls.checkingDocuments') });
  });

const ensure = (isReady: boolean, reason: OpenAccountProgressReason, prompt?: null): boolean => {
  const isAllowed = isReady || getAccountType() === 'DEMO';
  if (!isAllowed && prompt === undefined) handleForbiddenActionForInactiveAccount(reason);
  return isAllowed;
};

/** Whether the customer may go on; if not, it leads them to what is missing, unless `prompt` is null. */
export const ensureIsCustomerReadyToTrade = (reason: OpenAccountProgressReason, prompt?: null): boolean =>
  ensure(getCustomerIsReadyToTradeWithActivationStatusCheck(), reason, prompt);

/** The same for deposits, the first of which makes an account ready. */
export function ensureIsCustomerReadyToDeposit(reason: OpenAccountProgressReason): boolean {
  const progress = accountProgress.getCachedValue();
  const isDepositNext = progress !== null && selectCurrentAccountProgressStep(progress)?.name === 'DEPOSIT';
  return ensure(isDepositNext || getCustomerIsReadyToTradeWithActivationStatusCheck(), reason);
}
