import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { type LoaderId, withLoader } from '@/core/centralStore/loaders';
import { orEmptyText } from '@/core/schemas/tolerant';
import { isNewVisit } from '@/core/util/appState';
import { createCustomerStore } from '@/core/util/stores';
import { Time } from '@/core/util/time';
import { startRecheck } from '@/features/account-setup/startAccountSetup';
import { marketingConsentScreen } from '@/features/settings/marketingConsentScreen';
import { getAccountType } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import type { ActivationTrigger } from '@/store/customer/customerCallbacks';
import { CustomerDueDiligenceInfoSchema } from '@/store/customer/customerWsClient';
import { maybeStartIdentityVerificationFlowOrOpenAccountProgress, useGetCustomerActivationState } from '@/store/onboarding/activationState';
import { openIdentityVerification } from '@/store/onboarding/readyToTrade';
import { useGetCloseOnlyRestrictions } from '@/store/onboarding/useGetCloseOnlyRestrictions';

/** By when the customer has to confirm what is on record of them. */
export const useGetCddRecheckInfo = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCddRecheckInfo',
      method: 'GET',
      path: '/rest/customers/v2/verification-rechecks',
      response: z.object({ deadline: z.string() }),
    },
  },
});

/** What the service wants to know of the customer again; an empty text for nothing. */
export const useGetCustomerDueDiligenceInfo = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCustomerDueDiligenceInfo',
      method: 'GET',
      path: '/rest/customers/v2/due-diligence',
      response: orEmptyText(CustomerDueDiligenceInfoSchema),
    },
  },
  options: { staleAfterMs: 5 * Time.MINUTE, garbageCollectAfterMs: 'never' },
});

/** Has the customer confirm or change what is on record of them. */
export async function startCddRecheckFlow({
  handleError = false,
  isScheduled = false,
}: {
  handleError?: boolean;
  isScheduled?: boolean;
}): Promise<void> {
  const info = await useGetCddRecheckInfo.execute({});
  if (info.ok) startRecheck(info.data.deadline, 'verification-recheck', isScheduled);
  else if (handleError) info.error.handle();
}

/** Leads a customer who may only close positions to what lifts that. */
export async function handleKycRecheckRestriction({ loader, handleError }: { loader?: LoaderId; handleError?: boolean }): Promise<void> {
  const work = async () => {
    const restrictions = await useGetCloseOnlyRestrictions.execute({ query: {} }, { staleAfterMs: 0 });
    if (restrictions.ok) {
      await (restrictions.data.activeVerificationRecheck
        ? startCddRecheckFlow({ handleError })
        : openIdentityVerification('verification-recheck'));
    } else if (handleError) restrictions.error.handle();
  };
  await (loader ? withLoader(loader, work) : work());
}

const useLastWanted = createCustomerStore((): { flow?: string } => ({}));

/** Opens what the service wants of the customer, once nothing else is on display. */
export async function fetchAndConsumeCustomerDueDiligenceState({ trigger }: { trigger: ActivationTrigger }): Promise<void> {
  // Of a real account: what follows can't be done in a practice one.
  if (getAccountType() === 'DEMO') return;
  const info = await useGetCustomerDueDiligenceInfo.execute({});
  if (!info.ok || !info.data) return;
  // What it wants may be done by the next time.
  useGetCustomerDueDiligenceInfo.invalidate({});
  const { currentFlow } = info.data;
  // Who has closed it finds it there on their next visit.
  if (trigger === 'return-from-background' && useLastWanted.getState().flow === currentFlow && !isNewVisit()) return;
  useLastWanted.setState({ flow: currentFlow });
  switch (currentFlow) {
    case 'verification-recheck':
      return startCddRecheckFlow({ isScheduled: true });
    case 'verification-document': {
      const state = await useGetCustomerActivationState.execute({}, { staleAfterMs: 0 });
      if (state.ok)
        maybeStartIdentityVerificationFlowOrOpenAccountProgress({ trigger, reason: 'verification-recheck' }, 'verification-recheck');
      return undefined;
    }
    case 'pro-account-applications':
      return Customer.actions.openProAccountUpgrade({ sourceUI: 'customer-due-diligence', isUserInitiated: false });
    case 'marketing-consent':
      return void marketingConsentScreen.open(
        {},
        { strategy: 'modal', modalLayerPriority: { schedule: 'when-free', id: 'marketing-consent' } },
      );
    default:
      return undefined;
  }
}
